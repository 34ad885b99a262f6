import { computed, ref, shallowRef, toRaw } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { addGoodsFootprint, footprintOf, type GoodsFootprint } from '@/common/service/goods'
import { getGoodsDetail } from '@/common/service/goodsDetail'
import { usePage } from '@/router'
import { useGoodsStore } from '@/store/modules/goods'
import { useUserStore } from '@/store/modules/user'
import {
  getGoodsDetailCommunityMaterialListDTO,
  getPriceTrendV2,
  getSimilarGoodsRecommend,
  type PricePoint,
  type PurchaseLine,
  playDetailBroadcast,
} from './goodsDetail'

/** What the list that was tapped knows of the goods. */
function parkedGoods(id: string | undefined): GoodsItem {
  const parked = toRaw(useGoodsStore().goodsInfoTemp)
  if (!parked.originGoodsId || String(parked.originGoodsId) !== id) return {}
  // In lists the coupon of VIP is a discount.
  return parked.allianceType === 'VIP' ? { ...parked, couponAmount: undefined } : parked
}

/** How footprints and favourites keep goods that their detail page shows. */
export const goodsFootprint = (goods: GoodsItem): GoodsFootprint => ({
  ...footprintOf(goods),
  image: goods.imageUrls?.[0],
  couponId: goods.couponId,
  cashbackAmount: goods.shareEarnings,
})

const dataOrNothing = <Data>(request: Promise<{ data: Data }>): Promise<Data | undefined> =>
  request.then(
    ({ data }) => data,
    () => undefined,
  )

export type GoodsDetail = ReturnType<typeof useGoodsDetail>

/** The goods item that the page was opened for: at once what its list knew, then in full. */
export function useGoodsDetail() {
  const { query } = usePage()
  const parked = parkedGoods(query.id)
  const askedPlatform = query.platform?.toUpperCase() as AllianceType | undefined
  const allianceType = askedPlatform || parked.allianceType

  const info = shallowRef<GoodsItem>({ ...parked, originGoodsId: query.id, allianceType, recommendList: [] })
  function update(fields: GoodsItem): void {
    info.value = { ...info.value, ...fields }
  }

  const state = ref<'loading' | 'shown' | 'failed' | 'gone'>('loading')
  const trend = shallowRef<readonly PricePoint[]>([])
  const purchases = shallowRef<readonly PurchaseLine[]>([])
  /** Everything beside the goods' own record has come, too. */
  const isComplete = ref(false)

  async function ask(): Promise<GoodsItem | undefined> {
    try {
      const { data } = await getGoodsDetail({ originGoodsId: query.id, allianceType, category: query.category })
      // These stay where the reply has null for them. All else of the parked item only stands in for it: a coupon may have ended.
      const { title, storeName, salesVolume } = info.value
      info.value = {
        ...(state.value === 'loading' ? { recommendList: [] } : info.value),
        ...data,
        title: data?.title ?? title,
        storeName: data?.storeName ?? storeName,
        salesVolume: data?.salesVolume ?? salesVolume,
        originGoodsId: data?.originGoodsId || '',
      }
      state.value = info.value.originGoodsId ? 'shown' : 'gone'
      return info.value
    } catch {
      if (state.value === 'loading') state.value = 'failed'
    }
  }
  let asking: Promise<GoodsItem | undefined> | undefined
  /** Who asks while a request is under way gets its answer. Nothing when it fails. */
  function askOnce(): Promise<GoodsItem | undefined> {
    if (state.value === 'failed') state.value = 'loading'
    asking ??= ask().finally(() => {
      asking = undefined
    })
    return asking
  }

  const loadGoodsDetailExtras = async (): Promise<void> => loadRest(await askOnce())

  /** The goods' own record as it is now. Where it hadn't come, the rest of the page follows it. */
  async function refresh(): Promise<GoodsItem | undefined> {
    const isMissing = state.value === 'failed'
    const goods = await askOnce()
    if (isMissing) void loadRest(goods)
    return goods
  }

  async function loadRest(goods: GoodsItem | undefined): Promise<void> {
    if (!goods?.originGoodsId) return
    // It doesn't matter to the user whether this succeeds.
    if (useUserStore().isLogin) addGoodsFootprint(goodsFootprint(goods)).catch(() => {})

    const { allianceType, originGoodsId, title, id, cid1, cid2, cid3, subdivisionId } = goods
    const related = { allianceType, id, originGoodsId, cid1, cid2, cid3, subdivisionId }
    const [points, similar, materials, lines] = await Promise.all([
      dataOrNothing(getPriceTrendV2({ allianceType, originGoodsId, timeOption: 3, title })),
      dataOrNothing(getSimilarGoodsRecommend(related)),
      dataOrNothing(getGoodsDetailCommunityMaterialListDTO(related)),
      dataOrNothing(playDetailBroadcast()),
    ])
    // Back on the page without a connection, the user still finds what he saw.
    trend.value = points ?? trend.value
    purchases.value = lines ?? purchases.value
    // The answer may hold the goods' other fields, too, without a value.
    const { communityMaterials, momentsMarketingInfo } = materials ?? info.value
    update({ communityMaterials, momentsMarketingInfo, recommendList: similar ?? info.value.recommendList })
    isComplete.value = true
  }

  return {
    parked,
    platform: computed(() => askedPlatform || info.value.allianceType || ''),
    info,
    state,
    trend,
    purchases,
    isComplete,
    /** There is enough to buy and share: JD and VIP know goods by an address that the query hasn't. */
    isUsable: computed(() => state.value === 'shown' || !!parked.originGoodsId),
    update,
    refresh,
    loadGoodsDetailExtras,
  }
}
