import type { LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { resolveJumpFunction } from '@/common/jumps/jumpFunction'
import { requestActivityLink } from '@/common/jumps/openAllianceActivity'
import type { ListTab } from '@/common/paging'
import { getActivityDetailV2 } from '@/common/service/allianceActivity'
import { query } from '@/common/service/client'
import type { ListAnswer } from '@/common/service/lists'
import { withoutNullRows } from '@/common/service/nullRows'
import { toast } from '@/router'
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

/** One collection in full. */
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
/** The lists travel as JSON text. */
interface FilterOptions {
  levelOneCategories?: string
  brandNames?: string
}

const blockRequest =
  <Answer, Body extends object>(name: string) =>
  (allianceType: string, body: Body) =>
    query<Answer | null>(`/api/homePage/get${isJd(allianceType) ? 'Jd' : ''}MaterialBlock${name}`, body)

type Block = { id: number; allianceType: string }
export const getMaterialBlockCouponZone = blockRequest<MaterialBlockDetail, Block>('CouponZone')
export const getMaterialBlockFilterOptions = blockRequest<FilterOptions, Block>('FilterOptions')
export const getMaterialBlockGoodsList = blockRequest<ListAnswer<MaterialGoodsRecord>, object>('GoodsList')

/** What can't be read counts as an empty list. */
function parseJsonArrayText(text?: string | null): Option[] {
  try {
    const value: unknown = withoutNullRows(JSON.parse(text || '[]'))
    return Array.isArray(value) ? value : []
  } catch {
    return []
  }
}

const filterTabLabel = ({ alias, name }: Option): string => alias?.trim() || name || ''

/** What a tab asks for. */
export interface MaterialFilterTab extends ListTab {
  levelOneCategoryId?: number
  brandName?: string
}

/** By categories, else by brands; none where there are neither. */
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

/** The user's own link to the activity of a coupon. Nothing where there is none: he has been told why. */
export async function resolveCouponZoneActivity({
  functionId,
  functionType,
  functionName,
  name,
}: CouponZoneTab): Promise<{ allianceType: AllianceType; link: LinkConversionResult } | void> {
  const named = functionId ? { functionId, functionType: functionType ?? 1, functionName: functionName || name } : undefined
  const jump = await resolveJumpFunction(named)
  if (!jump?.params) return toast('暂无跳转目标')
  const { data: activity } = await getActivityDetailV2({ channel: 0, id: jump.params })
  if (!activity) return toast('暂无活动信息')
  const { allianceType, originId, activityUrl } = activity
  if (!allianceType || !(originId || activityUrl)) return toast('暂无活动链接')
  if (!useUserStore().isAuth(allianceType)) return
  const link = await requestActivityLink({ allianceType, originId, activityUrl })
  if (!Object.keys(link).length) return toast('转链失败')
  return { allianceType, link }
}
