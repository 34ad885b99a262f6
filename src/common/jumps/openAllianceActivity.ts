import type { LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import { useUserStore } from '@/store/modules/user'
import { openInPlatformApp } from './openInPlatformApp'

/** The platforms that know an activity by its address, the others by its id. */
const platformsByUrl: readonly string[] = ['JD', 'PDD', 'VIP', 'SUNING', 'TXYX']

export interface ConvertibleActivity {
  allianceType: AllianceType
  activityUrl?: string | null
  originId?: string | null
}

/** What the gateway converts; empty where the activity lacks it. */
export const activityParam = ({ allianceType, activityUrl, originId }: ConvertibleActivity): string =>
  (platformsByUrl.includes(allianceType) ? activityUrl : originId) ?? ''

/** The user's own link to a platform's activity, for who may have it. Rejects when there is none. */
export async function requestActivityLink(activity: ConvertibleActivity): Promise<LinkConversionResult> {
  const { allianceType } = activity
  const { data } = await platformLinkConversion({ allianceType, param: activityParam(activity), paramType: paramTypes.activity })
  return data ?? {}
}

/**
 * The same after a tap, while a mask says what the user waits for. Nothing where he has still to sign in or to authorise the platform:
 * the page for that opens. Rejects when there is no link; he knows why by then.
 */
export async function convertActivity(activity: ConvertibleActivity, waiting?: string): Promise<LinkConversionResult | undefined> {
  if (await useUserStore().isAuthorised(activity.allianceType)) return whileLoading(() => requestActivityLink(activity), waiting)
}

/** Opens the user's own link: the platform's app, else its mini program, else a web page. */
export function openConverted({ convertedUrl: url = '', schemeUrl, appPath: path, appOriginId: id }: LinkConversionResult): void {
  void openInPlatformApp({ url, schemeUrl, path, id })
}

/** The same for an activity's link, of which Taobao has another one to open. */
export function openActivityLink(allianceType: AllianceType, link: LinkConversionResult): void {
  const clickUrl = allianceType === 'TAOBAO' && link.extraData?.clickUrl
  openConverted(clickUrl ? { ...link, convertedUrl: clickUrl } : link)
}

/** Opens a platform's activity with the user's own link: on a tap `useTapAction(openAllianceActivity)`. */
export async function openAllianceActivity(activity: ConvertibleActivity): Promise<void> {
  const link = await convertActivity(activity)
  if (link) openActivityLink(activity.allianceType, link)
}
