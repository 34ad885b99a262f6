import type { LinkConversionResult } from '@/base/goodsItem'
import { dealText, opensByCommand } from '@/common/goods/dealLinks'
import type { AllianceActivity } from '@/common/service/allianceActivity'
import type { ShareInfo } from '@/components/share/targets'

/** A platform's activity with the user's own link to it. */
export interface SharedActivity
  extends AllianceActivity,
    LinkConversionResult,
    Pick<ShareInfo, 'summary' | 'href' | 'linkImage' | 'pageInfo'> {
  /** A short link to a web page that shows the command text. Only set if `opensByCommand` is true for the activity. */
  kzUrl?: string
}

const platformsWithCommand: unknown[] = ['TAOBAO', 'ELEME', 'DOUYIN']
const usesCommand = ({ allianceType }: SharedActivity): boolean => platformsWithCommand.includes(allianceType)

/**
 * What other people open the activity with: a link, or a command, which is a text that the platform's app
 * recognises in the clipboard.
 */
export const activityLink = (info: SharedActivity): string =>
  (usesCommand(info) ? info.kzUrl || info.convertedCode : info.convertedUrl) ?? ''

function activityText(info: SharedActivity): string {
  const { allianceType, description } = info
  const link = activityLink(info)
  if (allianceType !== 'DOUYIN') return dealText([description], link)
  if (!link) return ''
  // Douyin's app expects its command directly after an "8" and the description.
  return description ? `8${description}\n${link}` : `8${link}`
}

export type MaterialAction = 'text' | 'kzUrl' | 'convertedCode' | 'link' | 'jdCommand' | 'share' | 'sharePoster'

/** Returns the text that each button copies. */
export const copiedTexts: Record<Exclude<MaterialAction, 'share' | 'sharePoster'>, (info: SharedActivity) => string> = {
  text: activityText,
  kzUrl: ({ kzUrl = '' }) => kzUrl,
  convertedCode: ({ convertedCode = '' }) => convertedCode,
  link({ convertedCode, convertedUrl }) {
    if (convertedUrl?.startsWith('http')) return convertedUrl
    // A link with another app's own URL scheme opens nothing when it is pasted into a chat, so the command comes first.
    return convertedCode || convertedUrl || ''
  },
  jdCommand: ({ jdCommand = '' }) => jdCommand,
}

type MaterialButton = [name: string, action: MaterialAction]

function linkButton(info: SharedActivity): MaterialButton {
  const { allianceType, convertedUrl } = info
  if (opensByCommand(info)) return ['仅复制链接', 'kzUrl']
  if (usesCommand(info)) return ['仅复制口令', 'convertedCode']
  const isCommand = allianceType === 'MEITUAN' && convertedUrl && !convertedUrl.startsWith('http')
  return [isCommand ? '仅复制团口令' : '仅复制链接', 'link']
}

export function materialButtons(info: SharedActivity): MaterialButton[] {
  const buttons: MaterialButton[] = [['复制文案', 'text'], linkButton(info)]
  if (info.allianceType === 'JD') buttons.push(['复制京口令', 'jdCommand'])
  buttons.push(['分享好友', 'share'])
  if (opensByCommand(info)) buttons.push(['分享海报', 'sharePoster'])
  return buttons
}
