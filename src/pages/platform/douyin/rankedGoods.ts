import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { copyText } from '@/common/clipboard/copyText'
import { buy } from '@/common/purchase'
import { get } from '@/common/service/client'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

export interface CommissionRankItem {
  /** Up to 19 digits. It must stay a string, because a number would lose the last digits. */
  productOpenId?: string
  productTitle?: string
  itemPic?: string
  shopName?: string
  /** The estimated rebate. */
  dymoney?: Yuan
  /** Only set while the commission is temporarily raised. */
  originMoney?: Yuan
  endPrice?: Yuan
  /** The usual price. */
  price?: Yuan
}
export type RankedGoods = GoodsItem & Pick<CommissionRankItem, 'productOpenId' | 'originMoney'>

export const toGoods = ({ productOpenId, originMoney, ...item }: CommissionRankItem): RankedGoods => ({
  productOpenId,
  originMoney,
  allianceType: 'DOUYIN',
  title: item.productTitle,
  image: item.itemPic,
  storeName: item.shopName,
  cashbackAmount: item.dymoney,
  currentPrice: item.endPrice,
  originalPrice: item.price,
})

export const queryRankList = (query: object) =>
  get<{ records?: CommissionRankItem[]; total?: number } | null>('/api/goods/hdk/find/rankList', query)

/** Creates the user's own link. Resolves with `undefined` if the user has to sign in or authorise Douyin first. */
async function convert({ productOpenId = '' }: RankedGoods) {
  if (!(await useUserStore().ensureAuthorised('DOUYIN'))) return
  const request = { param: productOpenId, allianceType: 'DOUYIN', paramType: paramTypes.douyinProduct } as const
  const { data } = await whileLoading(() => platformLinkConversion(request), '请求中...')
  return data
}

export async function copyRanked(item: RankedGoods): Promise<void> {
  const link = await convert(item)
  if (!link) return
  if (link.convertedCode) await copyText(link.convertedCode, '口令已复制到剪切板')
  else toast('没有有效口令')
}

export async function buyRanked(item: RankedGoods): Promise<void> {
  const { convertedUrl, convertedCode } = (await convert(item)) ?? {}
  if (convertedUrl) void buy({ ...item, convertedUrl, convertedCode, schemeUrl: convertedUrl })
}
