import type { LinkConversionResult } from '@/base/goodsItem'
import { parseJumpFunction, resolveJumpFunction } from '@/common/jumps/jumpFunction'
import { activityParam, type ConvertibleActivity, requestActivityLink } from '@/common/jumps/openAllianceActivity'
import { type AllianceActivity, getActivityDetailV2 } from '@/common/service/allianceActivity'
import type { MidPageModuleData } from '@/common/service/midPage'

/** A venue, which is a promotion page of a shopping platform, in the list that operators write. */
export interface VenueItem {
  itemKey?: string | number
  /** A jump function, or an object with a `route`. It may be JSON text. */
  itemValue?: unknown
  /** Its query may contain the activity's id. */
  route?: string
}

/** The fields that a landing page saves for its venue, including the text that its button copies. */
export type VenueData = VenueItem &
  Pick<
    MidPageModuleData,
    | 'venueKey'
    | 'venueCustom'
    | 'allianceType'
    | 'convertedUrl'
    | 'convertedCode'
    | 'jdCommand'
    | 'venueConverted'
    | 'template_button_copy_content'
  >

type Links = Pick<LinkConversionResult, 'convertedUrl' | 'convertedCode'>

export const isVenueConverted = ({ venueConverted, convertedUrl, convertedCode }: VenueData): boolean =>
  Boolean(venueConverted && (convertedUrl || convertedCode))

const byCommand = ['TAOBAO', 'ELEME', 'DOUYIN']

/**
 * Returns the text to copy when a venue is shared: the command for platforms whose app handles it
 * better, or else the URL.
 */
export function venueCopyText(platform: string | undefined, { convertedUrl, convertedCode }: Links): string {
  const isMeituanCommand = platform === 'MEITUAN' && convertedUrl && !convertedUrl.startsWith('http')
  const isCommandFirst = byCommand.includes(platform ?? '') || isMeituanCommand
  const text = isCommandFirst ? convertedCode || convertedUrl : convertedUrl || convertedCode
  return text || ''
}

function recordOf(value: unknown): Pick<VenueItem, 'route'> {
  try {
    return Object(typeof value === 'string' ? JSON.parse(value) : value)
  } catch {
    return {}
  }
}

async function activityIdOf({ itemValue, route }: VenueItem): Promise<number | string | undefined> {
  const jump = parseJumpFunction(itemValue)
  if (jump) {
    const target = await resolveJumpFunction(jump)
    const id = target?.params || Number(jump.functionId)
    if (id) return id
  }
  const path = route || recordOf(itemValue).route || ''
  return /[?&]id=(\d+)/.exec(path)?.[1]
}

/** Loads the activity that a venue leads to. Resolves with null if there is none. */
export async function fetchVenueActivity(item: VenueItem): Promise<AllianceActivity | null> {
  const id = await activityIdOf(item)
  if (!id) return null
  const { data } = await getActivityDetailV2({ channel: 0, id })
  return data ?? null
}

/**
 * Requests the user's own link to an activity. Resolves with null if there is none, and rejects if the gateway refuses.
 */
export async function convertVenueLink(activity: AllianceActivity): Promise<LinkConversionResult | null> {
  if (!activity.allianceType || !activityParam(activity as ConvertibleActivity)) return null
  const link = await requestActivityLink(activity as ConvertibleActivity)
  return link.convertedUrl || link.convertedCode ? link : null
}

/**
 * Writes the activity's link into the venue: the user's own `link`, or else the plain one. The plain one never
 * replaces the user's own.
 */
export function applyVenueConversion(
  data: VenueData | undefined,
  activity: AllianceActivity,
  link?: LinkConversionResult | null,
): void {
  if (!data) return
  data.allianceType = activity.allianceType || data.allianceType || ''
  if (!link && isVenueConverted(data)) return
  data.convertedUrl = (link ? link.convertedUrl : activity.activityUrl) || ''
  data.convertedCode = link?.convertedCode || ''
  data.jdCommand = link?.jdCommand || ''
  data.venueConverted = Boolean(link)
  data.template_button_copy_content = venueCopyText(data.allianceType, data) || data.template_button_copy_content || ''
}

/**
 * Makes sure that the venue of a landing page has a link: the user's own if `mayConvert` allows that for the platform,
 * or else the plain one. Resolves with 'exclusive-fail' if the user's own is allowed but can't be loaded. The venue
 * then keeps the plain link.
 */
export async function ensureVenueConverted(
  { data }: { data?: VenueData },
  venues: readonly VenueItem[],
  mayConvert: (platform: string) => boolean,
): Promise<'exclusive-fail' | undefined> {
  const key = data?.venueKey || data?.itemKey
  if (!data || data.venueCustom || !key || isVenueConverted(data)) return
  const item =
    venues.find(({ itemKey }) => String(itemKey) === String(key)) ?? (data.itemValue || data.route ? data : undefined)
  if (!item) return
  data.venueKey = item.itemKey || key

  const activity = await fetchVenueActivity(item).catch(() => null)
  if (!activity) return
  applyVenueConversion(data, activity)
  if (!activity.allianceType || !mayConvert(activity.allianceType)) return
  const link = await convertVenueLink(activity).catch(() => null)
  if (!link) return 'exclusive-fail'
  applyVenueConversion(data, activity, link)
}
