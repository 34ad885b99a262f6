import type { LinkConversionResult } from '@/base/goodsItem'
import { settings } from '@/base/settings'
import { copyWithLink } from '@/common/clipboard/copyText'
import { type ConvertibleActivity, convertActivity, openAllianceActivity } from '@/common/jumps/openAllianceActivity'
import { openWebPage } from '@/common/jumps/openWebPage'
import { whileLoading } from '@/common/taps/whileLoading'
import { useUserStore } from '@/store/modules/user'
import { useVidozaroStore } from '@/store/modules/vidozaro'

export interface PanelActivity extends ConvertibleActivity {
  title?: string | null
  description?: string | null
}

/** The duty-free shop's activities are pages of our own activity site, so their links need no conversion. */
const isDutyFree = ({ allianceType }: PanelActivity): boolean => allianceType === 'TXYX'

const copied = '已复制到剪切板'
const linkLines = (link: string): string[] => [`🔗${link}`, '👆戳上方链接立即抢购>']

/**
 * The text for sharing goods or an activity with their link; empty if there is no link. For Douyin it contains a
 * command instead of the link, and starts with an "8" because Douyin's app expects one before the command.
 */
export function textWithLink(
  { allianceType, title, description }: Omit<PanelActivity, 'activityUrl' | 'originId'>,
  { convertedUrl, convertedCode }: LinkConversionResult,
): string {
  const isDouyin = allianceType === 'DOUYIN'
  const link = isDouyin ? convertedCode : convertedUrl
  if (!link) return ''
  const lines = [title ?? '']
  if (description) lines.push(description)
  lines.push('-'.repeat(14))
  if (!isDouyin) return [...lines, ...linkLines(link)].join('\n')
  const text = [...lines, link, '戳上方链接立即抢购>'].join('\n')
  return `8${text}`
}

export async function enterActivity(activity: PanelActivity): Promise<void> {
  if (!isDutyFree(activity)) return openAllianceActivity(activity)
  if (!(await useUserStore().ensureAuthorised(activity.allianceType))) return
  await openWebPage({ url: `${settings.activityH5Url}/#${activity.activityUrl ?? ''}`, title: '中免日上' })
}

export async function copyActivity(activity: PanelActivity): Promise<void> {
  if (isDutyFree(activity)) {
    if (!(await useUserStore().ensureAuthorised(activity.allianceType))) return
    const page = activity.activityUrl
    const link = page && (await whileLoading(() => useVidozaroStore().setActivityKzLinkUrl(page, false)))
    return copyWithLink(link ? linkLines(link).join('\n') : '', copied)
  }
  const link = await convertActivity(activity)
  if (link) await copyWithLink(textWithLink(activity, link), copied)
}
