import type { LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { resolveJumpFunction } from '@/common/jumps/jumpFunction'
import { requestActivityLink } from '@/common/jumps/openAllianceActivity'
import type { ListTab } from '@/common/paging'
import { getActivityDetailV2 } from '@/common/service/allianceActivity'
import { cleanResponse } from '@/common/service/cleanResponse'
import { query } from '@/common/service/client'
import type { ListReply } from '@/common/service/lists'
import { type Loading, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { isJd, type MaterialGoodsRecord } from './materialGoods'

/** An official activity with a coupon. */
export interface CouponZoneTab {
  id?: number | string
  name?: string
  functionId?: number | string
  functionType?: number | string
  functionName?: string
}

/** The details of one collection. */
export interface MaterialBlockDetail {
  id?: number
  materialName?: string
  themeColor?: string
  backgroundImage?: string
  needCouponZone?: number
  tabs?: CouponZoneTab[]
}

interface Option {
  id?: number | string
  name?: string
  alias?: string
}
/** The gateway sends these lists as JSON strings. */
interface FilterOptions {
  levelOneCategories?: string
  brandNames?: string
}

const blockRequest =
  <Reply, Body extends object>(name: string) =>
  (allianceType: string, body: Body) =>
    query<Reply | null>(`/api/homePage/get${isJd(allianceType) ? 'Jd' : ''}MaterialBlock${name}`, body)

type Block = { id: number; allianceType: string }
export const getMaterialBlockCouponZone = blockRequest<MaterialBlockDetail, Block>('CouponZone')
export const getMaterialBlockFilterOptions = blockRequest<FilterOptions, Block>('FilterOptions')
export const getMaterialBlockGoodsList = blockRequest<ListReply<MaterialGoodsRecord>, object>('GoodsList')

/** Returns an empty list if the text isn't a JSON array. */
function parseJsonArrayText(text?: string | null): Option[] {
  try {
    const value: unknown = cleanResponse(JSON.parse(text || '[]'))
    return Array.isArray(value) ? value : []
  } catch {
    return []
  }
}

const filterTabLabel = ({ alias, name }: Option): string => alias?.trim() || name || ''

/** A tab with the filters that it adds to the request. */
export interface MaterialFilterTab extends ListTab {
  levelOneCategoryId?: number
  brandName?: string
}

/** Returns tabs for the categories, or for the brands if there are no categories. Without either, the list is empty. */
export function materialFilterTabs({ levelOneCategories, brandNames }: FilterOptions): MaterialFilterTab[] {
  const categories = parseJsonArrayText(levelOneCategories).map((option) => ({
    key: `category ${option.id}`,
    name: filterTabLabel(option),
    levelOneCategoryId: Number(option.id),
  }))
  const brands = parseJsonArrayText(brandNames).map((option) => ({
    key: `brand ${option.name}`,
    name: filterTabLabel(option),
    brandName: option.name,
  }))
  const tabs = categories.length ? categories : brands
  return tabs.length ? [{ key: '', name: '全部' }, ...tabs] : []
}

/**
 * Creates the user's own link to the activity of a coupon. Resolves with `undefined` if there is none, which a toast
 * explains, or if the user has to authorise the platform first: the page for that then opens. Rejects if the user goes
 * back while `loading` shows. Otherwise the toast or the page would appear wherever they are by then.
 */
export async function resolveCouponZoneActivity(
  { functionId, functionType, functionName, name }: CouponZoneTab,
  loading: Loading,
): Promise<{ allianceType: AllianceType; link: LinkConversionResult } | void> {
  const named = functionId
    ? { functionId, functionType: functionType ?? 1, functionName: functionName || name }
    : undefined
  const jump = await loading.until(resolveJumpFunction(named))
  if (!jump?.params) return toast('暂无跳转目标')
  const { data: activity } = await loading.until(getActivityDetailV2({ channel: 0, id: jump.params }))
  if (!activity) return toast('暂无活动信息')
  const { allianceType, originId, activityUrl } = activity
  if (!allianceType || !(originId || activityUrl)) return toast('暂无活动链接')
  if (!(await useUserStore().ensureAuthorised(allianceType))) return
  const link = await loading.until(requestActivityLink({ allianceType, originId, activityUrl }))
  if (!Object.keys(link).length) return toast('转链失败')
  return { allianceType, link }
}
