import type { AllianceType } from '@/base/platforms'
import { htmlToPlainText } from '@/base/text'
import { newModule } from '@/common/midPage/modules'
import { createConversionLink } from '@/common/service/convertLink'
import { getEditorBootstrap, type MidPageModule } from '@/common/service/midPage'
import { getByKey } from '@/common/service/systemParam'
import { isVideo, snapshotOf } from './feedMedia'
import { isText, ownText } from './messageActions'
import { type GroupMessage, messageTypes } from './officialGroupRequests'

/**
 * Loads the template for landing pages with messages. Undefined if the operators have set none.
 * Rejects if a request fails.
 */
export async function loadTemplate(): Promise<{ id: string; isChat: boolean } | undefined> {
  const { data } = await getByKey('mid.page.cloud.bill.template.id', { isQuiet: false })
  const value = data && typeof data === 'object' ? data.paramValue : data
  const id = String(value ?? '').trim()
  if (!id) return
  const bootstrap = await getEditorBootstrap({ templateId: Number(id) })
  return { id, isChat: Number(bootstrap.data?.templateType) === 1 }
}

/** The text as the group shows it, but without markup, which landing pages don't support. */
const plainText = (message: GroupMessage): string => htmlToPlainText(message.materialText)

/** The picture for a module. Picture modules can't play a video, so they show its first frame. */
const pictureOf = ({ materialText = '' }: GroupMessage): string =>
  isVideo(materialText) ? snapshotOf(materialText, 750) : materialText

const maxTexts = 5

/**
 * Filters the messages that a landing page can have: texts, pictures and videos. `problem` is the
 * reason if they can't be used.
 */
export function pageMessages(chosen: readonly GroupMessage[]): { messages: GroupMessage[]; problem?: string } {
  const messages = chosen.filter(
    (message) => isText(message) || (message.msgType === messageTypes.media && message.materialText),
  )
  if (!messages.length) return { messages, problem: '请选择要添加的素材' }
  const hasTooManyTexts = messages.filter(isText).length > maxTexts
  return { messages, problem: hasTooManyTexts ? `最多添加${maxTexts}条文案到中间页` : undefined }
}

/** Creates modules that look like a chat. Links are replaced with the user's own if possible. */
export async function chatModules(messages: readonly GroupMessage[]): Promise<MidPageModule[]> {
  const modules: MidPageModule[] = []
  for (const message of messages) {
    if (isText(message)) {
      const text = await ownText(message).catch(() => '')
      modules.push(newModule('chat_text', { template_label: htmlToPlainText(text) || plainText(message) }))
    } else modules.push(newModule('chat_image', { template_image_list: [pictureOf(message)] }))
  }
  return modules
}

/**
 * `link` is the text with the user's own links, or empty if they can't be created. `unauthorised` is a
 * platform to authorise first.
 */
async function convert(message: GroupMessage): Promise<{ link?: string; unauthorised?: AllianceType }> {
  const written = plainText(message)
  if (!written) return {}
  const originalText = htmlToPlainText(await ownText(message).catch(() => '')) || written
  const reply = (await createConversionLink({ originalText, type: [] }).catch(() => undefined))?.data
  const [unauthorised] = reply?.authInfo ?? []
  if (unauthorised) return { unauthorised }
  const hasFailed = !reply?.successCount && Number(reply?.failCount) > 0
  return { link: (!hasFailed && reply?.textUrl) || '' }
}

/**
 * Creates a module for each message, and for each text a button that copies it with the user's own links. `lacksLinks`
 * is true if they can't be created for a text. `unauthorised` is a platform that the user has to authorise first.
 */
export async function goodsModules(
  messages: readonly GroupMessage[],
): Promise<{ modules: MidPageModule[]; unauthorised?: AllianceType; lacksLinks: boolean }> {
  const modules: MidPageModule[] = []
  let lacksLinks = false
  for (const message of messages) {
    if (!isText(message)) {
      modules.push(
        newModule('goods_image', { template_image_list: [pictureOf(message)], template_image_auto_height: 1 }),
      )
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
