import type { LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import { useUserStore } from '@/store/modules/user'
import { openConverted } from './openConverted'

/** The platforms that identify an activity by its address. All others use its id. */
const platformsByUrl: readonly string[] = ['JD', 'PDD', 'VIP', 'SUNING', 'TXYX']

export interface ConvertibleActivity {
  allianceType: AllianceType
  activityUrl?: string | null
  originId?: string | null
}

/** The value that the gateway converts into a link. Empty if the activity lacks it. */
export const activityParam = ({ allianceType, activityUrl, originId }: ConvertibleActivity): string =>
  (platformsByUrl.includes(allianceType) ? activityUrl : originId) ?? ''

/**
 * Requests the user's own link to an activity. Rejects if the gateway refuses, or if the user hasn't
 * authorised the platform.
 */
export async function requestActivityLink(activity: ConvertibleActivity): Promise<LinkConversionResult> {
  const { allianceType } = activity
  const { data } = await platformLinkConversion({
    allianceType,
    param: activityParam(activity),
    paramType: paramTypes.activity,
  })
  return data ?? {}
}

/**
 * Like `requestActivityLink`, but for taps: it shows a loading overlay with the text `waiting`. If the user has to sign
 * in or authorise the platform first, the page for that opens, and it resolves with undefined. Rejects if the request
 * fails, for which the user has already seen a toast, or if they stop waiting.
 */
export async function convertActivity(
  activity: ConvertibleActivity,
  waiting?: string,
): Promise<LinkConversionResult | undefined> {
  if (await useUserStore().ensureAuthorised(activity.allianceType))
    return whileLoading(() => requestActivityLink(activity), waiting)
}

/** Opens an activity with the user's own link. To open it on a tap, use `useTapAction(openAllianceActivity)`. */
export async function openAllianceActivity(activity: ConvertibleActivity): Promise<void> {
  const link = await convertActivity(activity)
  if (link) openConverted(link, { allianceType: activity.allianceType, taobaoLink: 'click' })
}
