import type { AllianceType } from '@/base/platforms'
import { htmlToPlainText } from '@/base/text'
import { newModule } from '@/common/midPage/modules'
import { createConversionLink } from '@/common/service/convertLink'
import { getEditorBootstrap, type MidPageModule } from '@/common/service/midPage'
import { getByKey } from '@/common/service/systemParam'
import { type GroupMessage, messageTypes } from './groupRequests'
import { isText, ownText } from './messageActions'

/** The template into which messages are put. Nothing where the operators have named none; fails where that can't be known. */
export async function loadTemplate(): Promise<{ id: string; isChat: boolean } | undefined> {
  const { data } = await getByKey('mid.page.cloud.bill.template.id', { isQuiet: false })
  const value = data && typeof data === 'object' ? data.paramValue : data
  const id = String(value ?? '').trim()
  if (!id) return
  const bootstrap = await getEditorBootstrap({ templateId: Number(id) })
  return { id, isChat: Number(bootstrap.data?.templateType) === 1 }
}

/** As the group shows it: a page takes no markup. */
const plainText = (message: GroupMessage): string => htmlToPlainText(message.materialText)

const mostTexts = 5

/** What a page is made of: texts, pictures and videos. Or why none can be made of these. */
export function pageMessages(chosen: readonly GroupMessage[]): { messages: GroupMessage[]; problem?: string } {
  const messages = chosen.filter((message) => isText(message) || (message.msgType === messageTypes.media && message.materialText))
  if (!messages.length) return { messages, problem: '请选择要添加的素材' }
  const isTooMuch = messages.filter(isText).length > mostTexts
  return { messages, problem: isTooMuch ? `最多添加${mostTexts}条文案到中间页` : undefined }
}

/** As the chat that it was, each text with the user's own links where they can be had. */
export async function chatModules(messages: readonly GroupMessage[]): Promise<MidPageModule[]> {
  const modules: MidPageModule[] = []
  for (const message of messages) {
    const { materialText = '' } = message
    if (isText(message)) {
      const text = await ownText(message).catch(() => '')
      modules.push(newModule('chat_text', { template_label: htmlToPlainText(text) || plainText(message) }))
    } else modules.push(newModule('chat_image', { template_image_list: [materialText] }))
  }
  return modules
}

/** The text with the user's own links. Nothing where that can't be had. */
async function convert(message: GroupMessage): Promise<{ link?: string; unauthorised?: AllianceType }> {
  const written = plainText(message)
  if (!written) return {}
  const originalText = htmlToPlainText(await ownText(message).catch(() => '')) || written
  const reply = (await createConversionLink({ originalText, type: [] }).catch(() => null))?.data
  const [unauthorised] = reply?.authInfo ?? []
  if (unauthorised) return { unauthorised }
  const hasFailed = !reply?.successCount && Number(reply?.failCount) > 0
  return { link: (!hasFailed && reply?.textUrl) || '' }
}

/** Each text with a button that copies it with the user's own links. Answers, too, what he has to authorise first, or what lacks such links. */
export async function goodsModules(
  messages: readonly GroupMessage[],
): Promise<{ modules: MidPageModule[]; unauthorised?: AllianceType; lacksLinks: boolean }> {
  const modules: MidPageModule[] = []
  let lacksLinks = false
  for (const message of messages) {
    const { materialText = '' } = message
    if (!isText(message)) {
      modules.push(newModule('goods_image', { template_image_list: [materialText], template_image_auto_height: 1 }))
      continue
    }
    const { link, unauthorised } = await convert(message)
    if (unauthorised) return { modules: [], unauthorised, lacksLinks }
    modules.push(newModule('goods_text', { template_label: plainText(message) }))
    if (link) {
      const button = { template_button_name: '一键复制', template_button_copy_content: link }
      modules.push(newModule('goods_button', { ...button, template_button_toast: '复制成功，打开淘宝APP领取' }))
    } else lacksLinks = true
  }
  return { modules, lacksLinks }
}
