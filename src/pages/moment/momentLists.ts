import { type Component, reactive } from 'vue'
import { pageOf, usePagination } from '@/common/paging'
import { type BannerItem, queryBannerRegions } from '@/common/service/banners'
import type { ApiResponse } from '@/common/service/client'
import { getDailyReportPromotionPage } from '@/common/service/dailyReports'
import type { ListReply, ListRequest } from '@/common/service/lists'
import GoodsMaterialRow from './component/goods-material-row.vue'
import MaterialRow from './component/material-row.vue'
import ReportRow from './component/report-row.vue'
import { liftGoodsDisclosureInfo } from './materialGoods'
import { getPlatformPromotionPage, getPromotionPage, type MaterialItem, type MomentCategory } from './momentRequests'
import { categoryTypes } from './momentTabs'

interface MomentListKind {
  request(body: ListRequest): Promise<ApiResponse<ListReply<object> | null>>
  byRequestId?: boolean
  queryParams(category: MomentCategory): object
  /** The region of the banners above the rows. */
  region?: number
  row: Component
  /** Whether the texts of its materials already contain their links. */
  hasLinks?: boolean
}

interface PlatformList {
  platform: number
  region?: number
  row?: Component
}
const platformList = ({ platform, region, row = MaterialRow }: PlatformList): MomentListKind => ({
  request: getPlatformPromotionPage,
  byRequestId: true,
  queryParams: () => ({ platform }),
  region,
  row,
})

async function getDisclosurePage(body: ListRequest): Promise<ApiResponse<ListReply<MaterialItem> | null>> {
  const reply = await getPromotionPage(body)
  return { ...reply, data: { ...reply.data, resultList: reply.data?.resultList?.map(liftGoodsDisclosureInfo) } }
}

/** The lists by category type. Categories of other types show nothing. */
const momentLists: Partial<Record<number, MomentListKind>> = {
  [categoryTypes.materials]: {
    request: getPromotionPage,
    queryParams: ({ categoryId }) => ({ categoryType: categoryId }),
    row: MaterialRow,
    hasLinks: true,
  },
  [categoryTypes.reports]: {
    request: getDailyReportPromotionPage,
    queryParams: ({ categoryId }) => ({ code: categoryId, keyword: '' }),
    row: ReportRow,
  },
  // The materials of one platform each. Operators name these categories; the sample ones are Taobao, JD,
  // Pinduoduo, Douyin and Vipshop.
  3: platformList({ platform: 1, region: 7 }),
  4: platformList({ platform: 2, region: 9 }),
  5: platformList({ platform: 3, region: 8 }),
  8: platformList({ platform: 4, region: 10 }),
  // No response tells the platform's number for this type. 5 is the only one that no other type uses.
  9: platformList({ platform: 5, region: 11 }),
  [categoryTypes.severalGoods]: platformList({ platform: 6, row: GoodsMaterialRow }),
  [categoryTypes.ownGoods]: {
    request: getDisclosurePage,
    queryParams: () => ({ categoryType: 12 }),
    row: MaterialRow,
    hasLinks: true,
  },
}

/** Creates the list of a category. It is kept when the component that shows it is removed. */
export function createMomentList(category: MomentCategory) {
  const kind = momentLists[category.categoryType ?? 0]
  if (!kind) return undefined
  const { request, byRequestId, queryParams, region, row, hasLinks = false } = kind
  const list = usePagination((body: ListRequest) => request(body).then(pageOf), {
    pageSize: 10,
    pageField: byRequestId ? { requestId: 'requestId' } : {},
    params: { queryParams: queryParams(category) },
  })
  const top = reactive({ banners: [] as BannerItem[], searchText: '' })
  async function loadMomentBanners(): Promise<void> {
    if (region) top.banners = (await queryBannerRegions({ region })).data ?? []
  }
  /** Only the lists of daily reports have a search. */
  function searchDailyReports(): void {
    void list.refresh({ queryParams: { code: category.categoryId, keyword: top.searchText } })
  }
  const hasSearch = category.categoryType === categoryTypes.reports
  return { list, top, hasBanners: Boolean(region), hasSearch, row, hasLinks, loadMomentBanners, searchDailyReports }
}

export type MomentList = NonNullable<ReturnType<typeof createMomentList>>
