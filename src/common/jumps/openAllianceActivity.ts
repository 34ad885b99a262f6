import type { AllianceType } from '@/base/platforms'
import { convertedLink, paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/whileLoading'
import { useUserStore } from '@/store/modules/user'
import { openInPlatformApp } from './openInPlatformApp'

/** The platforms that know an activity by its address, the others by its id. */
const platformsByUrl: readonly string[] = ['JD', 'PDD', 'VIP', 'SUNING', 'TXYX']

/** Opens a platform's activity in its app, with the user's own link. Rejects when there is none; the user knows why by then. */
export async function openAllianceActivity(activity: {
  allianceType: AllianceType
  activityUrl?: string
  originId?: string
}): Promise<void> {
  const { allianceType, activityUrl = '', originId = '' } = activity
  if (!useUserStore().isAuth(allianceType)) return
  const param = platformsByUrl.includes(allianceType) ? activityUrl : originId
  const { data } = await whileLoading(() => platformLinkConversion({ allianceType, param, paramType: paramTypes.activity }))
  const { schemeUrl, appPath: path, appOriginId: id } = data
  void openInPlatformApp({ url: convertedLink(allianceType, data), ...(schemeUrl ? { schemeUrl } : { path, id }) })
}
