import type { AllianceType } from '@/base/platforms'
import { isUnsupported, pastedGoods, pasteProblem } from '@/common/materials/pastedGoods'
import type { ListTab, PageReply } from '@/common/paging'
import { query } from '@/common/service/client'
import type { ListReply, ListRequest, RequestId } from '@/common/service/lists'
import { type GiftMoneyProduct, mapGoodsListRow, mapRecognisedGoods, type OfferedGoods } from './product'

/** A ranking of the goods that a platform offers for gift money. */
export interface ProductTab extends ListTab {
  subtitle: string
  /** The number of the ranking on the gateway. */
  type: number
}
export interface ProductPlatform {
  allianceType: AllianceType
  accent: string
  /** The background of the page's title bar: a path on the static file host. */
  picture: string
  tabs: readonly ProductTab[]
}
const tab = (type: number, name: string, subtitle: string): ProductTab => ({ key: type, type, name, subtitle })

const productPlatformTable: Readonly<Record<string, ProductPlatform | undefined>> = {
  jd: {
    allianceType: 'JD',
    accent: '#FF1414',
    picture: '/app/images/platform/lj/li-jd.png',
    tabs: [
      tab(1, '实时热销', '近两小时销量排序'),
      tab(2, '京东好物', '热销销量排序'),
      tab(3, '高佣热榜', '高佣金商品排行'),
      tab(4, '精选', '精选综合排序'),
    ],
  },
  vip: {
    allianceType: 'VIP',
    accent: '#FD0256',
    picture: '/app/images/platform/lj/lj-vip.png',
    tabs: [tab(1, '实时热销', '近两个小时销量排序'), tab(2, '今日热销', '今日销量排序')],
  },
}
const taobao: ProductPlatform = {
  allianceType: 'TAOBAO',
  accent: '#FF5000',
  picture: '/app/images/platform/lj/lj-tb.png',
  tabs: [
    tab(1, '低价高佣', '价格≤9.9且佣金≥50%'),
    tab(2, '低价热销', '价格≥9.9且佣金≤50%'),
    tab(3, '高佣热销', '价格≥9.9且佣金≥40%'),
  ],
}
/** Returns the platform for a tab of the campaign form: "tb", "jd" or "vip". */
export const productPlatformOf = (key = ''): ProductPlatform => productPlatformTable[key.toLowerCase()] ?? taobao

interface ProductListRequest extends Omit<ListRequest, 'currentPage'> {
  /** The page number. From Vipshop's second page on, the `requestId` of the previous response. */
  currentPage?: RequestId
}
const queryGoodsList = (body: ProductListRequest) =>
  query<ListReply<OfferedGoods> | null>('/api/ljConf/queryGoodsList', body)

/** Returns a function that loads the pages of a platform's rankings. */
export function productPages({ allianceType }: ProductPlatform) {
  /** The request id of each ranking's last response. Only Vipshop needs it for the next page. */
  const requestIds = new Map<number, RequestId | undefined>()
  return async (
    { currentPage = 1, pageSize }: ListRequest,
    { type }: ProductTab,
  ): Promise<PageReply<GiftMoneyProduct>> => {
    const requestId = allianceType === 'VIP' && currentPage > 1 ? requestIds.get(type) : undefined
    const { data } = await queryGoodsList({
      currentPage: requestId || currentPage,
      pageSize,
      queryParams: { allianceType, type },
    })
    requestIds.set(type, data?.requestId)
    return { list: data?.resultList?.map(mapGoodsListRow), total: Number(data?.totalCount) || 0 }
  }
}

export interface RecognisedProducts {
  /** Undefined if the request failed, so that it isn't known which products the text refers to. */
  products?: GiftMoneyProduct[]
  /** The platform that the user must authorise first. */
  unauthorised?: AllianceType
  /** A message for the user if no products were found. */
  problem?: string
}
/** Finds the products of this platform that a pasted text refers to. Never rejects. */
export async function recogniseProducts(text: string, { allianceType }: ProductPlatform): Promise<RecognisedProducts> {
  try {
    const { goods: found, unauthorised } = await pastedGoods(text, 'LJ_CREATE')
    const goods = found.filter(({ originGoodsId }) => originGoodsId)
    const products = goods.map(mapRecognisedGoods).filter((product) => product.allianceType === allianceType)
    if (unauthorised || products.length) return { products, unauthorised }
    return { products, problem: goods.length ? '识别到的商品不属于当前平台' : '未识别到商品' }
  } catch (reason) {
    return { products: isUnsupported(reason) ? [] : undefined, problem: pasteProblem(reason) }
  }
}
