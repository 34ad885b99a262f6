import { type JumpAction, jumpTypes, linkTypes } from '@/base/jumpAction'
import type { AllianceType } from '@/base/platforms'
import { settings } from '@/base/settings'
import { copyText } from '@/common/clipboard/copyText'
import { jumpByType } from '@/common/jumps/jumpByType'
import { confirmMiniProgram } from '@/common/jumps/miniProgramConfirm'
import { activityParam, type ConvertibleActivity } from '@/common/jumps/openAllianceActivity'
import { type OpenAppRequest, openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { convertVenueLink, venueCopyText } from '@/common/midPage/venueConversion'
import { getActivityDetailV2 } from '@/common/service/allianceActivity'
import { query } from '@/common/service/client'
import {
  convertedLink,
  type LinkConversionRequest,
  paramTypes,
  platformLinkConversion,
} from '@/common/service/convertLink'
import { isOn } from '@/common/settings/remoteSetting'
import { showLoading, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** A module of a page that operators have put together. */
export interface CustomPageModule extends JumpAction {
  id: number | string
  /** 0: a picture with a jump. 1: the button with which users share the page. */
  moduleType: number | string
  imageUrl?: string | null
  showShareActivity?: unknown
  showEnterVenue?: unknown
  /** The background of the whole page. */
  backgroundColor?: string | null
  /** The picture of the floating share button. */
  shareButtonImageUrl?: string | null
}

export const getStoreCustomPageById = (id: string) =>
  query<CustomPageModule[] | null>('/api/mktPukBanner/getStoreCustomPageById', { id })

const isActivity = ({ type }: CustomPageModule): boolean => String(type) === jumpTypes.activity
export const isPicture = ({ moduleType }: CustomPageModule): boolean => Number(moduleType) === 0
export const isShareButton = ({ moduleType }: CustomPageModule): boolean => Number(moduleType) === 1

/** Which buttons show under a module. */
export const venueButtons = (module: CustomPageModule) => ({
  share: isActivity(module) && isOn(module.showShareActivity),
  enter: isActivity(module) && isOn(module.showEnterVenue),
})

export async function openModule(module: CustomPageModule): Promise<void> {
  const isMiniProgram =
    String(module.type) === jumpTypes.link && Number(module.data?.link_type) === linkTypes.miniProgram
  if (!isMiniProgram || (await confirmMiniProgram())) await jumpByType(module)
}

const activityOf = async ({ params = '' }: CustomPageModule) =>
  (await getActivityDetailV2({ channel: 0, id: params })).data

/** Copies the user's own link to a module's activity. */
export async function shareVenueActivity(module: CustomPageModule): Promise<void> {
  const loading = showLoading('加载中...')
  let text: string | null | undefined
  try {
    const activity = await loading.until(activityOf(module))
    if (!activity?.allianceType) return toast('获取会场信息失败')
    if (!(await useUserStore().ensureAuthorised(activity.allianceType))) return
    const link = await loading.until(convertVenueLink(activity))
    text = link && venueCopyText(activity.allianceType, link)
  } catch {
    // The user has gone back and no longer waits for this.
    if (loading.left) return
  } finally {
    loading.hide()
  }
  // Copying may need a second tap, which the loading overlay would block.
  if (text) await copyText(text)
  else toast('转链失败，请稍后再试')
}

/** The hosts by which a link's platform is recognised. */
const platformLinkHosts = [['TAOBAO', settings.taobaoHosts], ['JD', settings.jdDomains], ...settings.moreLinkHosts] as [
  AllianceType,
  string[],
][]
function platformOfLink(url: string): AllianceType | undefined {
  const found = platformLinkHosts.find(([_platform, hosts]) => hosts.some((host) => url.includes(host)))
  return found?.[0]
}

/**
 * The conversion request for a module's venue: for its activity, or otherwise for its URL. Undefined if it has neither.
 */
async function venueOf(module: CustomPageModule): Promise<LinkConversionRequest | undefined> {
  if (isActivity(module) && module.params) {
    const activity = (await activityOf(module)) as ConvertibleActivity | null
    const param = activity?.allianceType && activityParam(activity)
    return param ? { allianceType: activity.allianceType, param, paramType: paramTypes.activity } : undefined
  }
  const param = module.data?.url ?? ''
  const allianceType = module.allianceType || platformOfLink(param)
  if (!param || !allianceType) return undefined
  return {
    allianceType,
    param,
    paramType: allianceType === 'TAOBAO' ? paramTypes.taobaoVenueLink : paramTypes.activity,
  }
}

/** Resolves with the user's own link to a venue, or with undefined if the gateway returns none. */
async function loadVenueTarget(venue: LinkConversionRequest): Promise<OpenAppRequest | undefined> {
  const { allianceType, paramType } = venue
  const { data: link } = await platformLinkConversion(venue)
  const { schemeUrl, convertedUrl, appPath: path, appOriginId: id } = link
  if (!convertedUrl && !schemeUrl) return undefined
  const url = convertedLink(link, {
    allianceType,
    taobaoLink: paramType === paramTypes.taobaoVenueLink ? 'long' : 'click',
  })
  return { url, ...(schemeUrl ? { schemeUrl } : { path, id }) }
}

/**
 * Opens a module's venue with the user's own link. Without such a link, it follows the jump of the module's picture.
 */
export async function enterVenue(module: CustomPageModule): Promise<void> {
  const loading = showLoading('加载中...')
  let target: OpenAppRequest | undefined
  try {
    const venue = await loading.until(venueOf(module))
    // `ensureAuthorised` has opened the page for the login or for the platform's authorisation instead.
    if (venue && !(await useUserStore().ensureAuthorised(venue.allianceType))) return
    target = venue && (await loading.until(loadVenueTarget(venue)))
  } catch {
    // The user has gone back and no longer waits for this.
    if (loading.left) return
  } finally {
    loading.hide()
  }
  if (target) void openInPlatformApp(target)
  else await openModule(module)
}
