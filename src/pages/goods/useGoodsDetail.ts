import { computed, ref, shallowRef, toRaw } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { shareRunning } from '@/common/requests/shareRunning'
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
} from './goodsRequests'

/**
 * Returns the goods' data from the list in which the user tapped them, or an empty object if the page
 * was opened in another way.
 */
function readGoodsFromList(id: string | undefined): GoodsItem {
  const goodsFromList = toRaw(useGoodsStore().goodsInfoTemp)
  if (!goodsFromList.originGoodsId || String(goodsFromList.originGoodsId) !== id) return {}
  // In lists, `couponAmount` of Vipshop goods is a discount ratio and not an amount.
  return goodsFromList.allianceType === 'VIP' ? { ...goodsFromList, couponAmount: undefined } : goodsFromList
}

/** Converts the goods of a detail page to the record that footprints and favourites save. */
export const goodsFootprint = (goods: GoodsItem): GoodsFootprint => ({
  ...footprintOf(goods),
  image: goods.imageUrls?.[0],
  couponId: goods.couponId,
  cashbackAmount: goods.shareEarnings,
})

const dataOrUndefined = <Data>(request: Promise<{ data: Data }>): Promise<Data | undefined> =>
  request.then(
    ({ data }) => data,
    () => undefined,
  )

export type GoodsDetail = ReturnType<typeof useGoodsDetail>

/** The goods item that the page was opened for. `info` has the list's data at first, then the full record. */
export function useGoodsDetail() {
  const { query } = usePage()
  const goodsFromList = readGoodsFromList(query.id)
  const askedPlatform = query.platform?.toUpperCase() as AllianceType | undefined
  const allianceType = askedPlatform || goodsFromList.allianceType

  const info = shallowRef<GoodsItem>({ ...goodsFromList, originGoodsId: query.id, allianceType, recommendList: [] })
  function update(fields: GoodsItem): void {
    info.value = { ...info.value, ...fields }
  }

  const state = ref<'loading' | 'shown' | 'failed' | 'gone'>('loading')
  const trend = shallowRef<readonly PricePoint[]>([])
  const purchases = shallowRef<readonly PurchaseLine[]>([])
  /** The additional data, such as prices and similar goods, has loaded, too. */
  const isComplete = ref(false)

  const requestGoods = shareRunning(async (): Promise<GoodsItem | undefined> => {
    try {
      const { data } = await getGoodsDetail({ originGoodsId: query.id, allianceType, category: query.category })
      // These three are kept where the response has null. The first response replaces all other data from the list,
      // because a coupon may have ended. Later responses keep what `loadRest` has added.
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
  })
  /** Resolves with undefined if it fails. */
  function loadGoods(): Promise<GoodsItem | undefined> {
    if (state.value === 'failed') state.value = 'loading'
    return requestGoods()
  }

  /** Loads everything that the page shows: the goods first, then prices, materials and similar goods. */
  const loadGoodsDetailExtras = async (): Promise<void> => loadRest(await loadGoods())

  /** Loads the goods' current record. If it had failed to load before, the rest of the page loads, too. */
  async function refresh(): Promise<GoodsItem | undefined> {
    const isMissing = state.value === 'failed'
    const goods = await loadGoods()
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
      dataOrUndefined(getPriceTrendV2({ allianceType, originGoodsId, timeOption: 3, title })),
      dataOrUndefined(getSimilarGoodsRecommend(related)),
      dataOrUndefined(getGoodsDetailCommunityMaterialListDTO(related)),
      dataOrUndefined(playDetailBroadcast()),
    ])
    // When the user returns to the page and a request fails, the previous data stays.
    trend.value = points ?? trend.value
    purchases.value = lines ?? purchases.value
    // Takes only these two fields, because the response may also contain the goods' other fields without a value.
    const { communityMaterials, momentsMarketingInfo } = materials ?? info.value
    update({ communityMaterials, momentsMarketingInfo, recommendList: similar ?? info.value.recommendList })
    isComplete.value = true
  }

  return {
    goodsFromList,
    platform: computed(() => askedPlatform || info.value.allianceType || ''),
    info,
    state,
    trend,
    purchases,
    isComplete,
    /**
     * There is enough data to buy and share the goods. The query alone isn't enough: JD and Vipshop need
     * the address of the goods.
     */
    isUsable: computed(() => state.value === 'shown' || !!goodsFromList.originGoodsId),
    update,
    refresh,
    loadGoodsDetailExtras,
  }
}
