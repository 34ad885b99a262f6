import { watch } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { type ListTab, type PageReply, pageOf, tabPagination } from '@/common/paging'
import { getAdvertisingId } from '@/common/phone/deviceIds'
import type { ListRequest } from '@/common/service/lists'
import { isOn } from '@/common/settings/remoteSetting'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'
import {
  getJDBrandGood,
  getJdGuessYouLike,
  getPddGreatValueRecommendation,
  getPddHOTGood,
  getTaoBaoGuessYouLike,
  getTaoBaoRecommendGoods,
  getVipMajorSuit,
} from './homeRequests'
import { mapTaobaoGuessItem } from './taobaoGuess'

export interface HomeFeedTab extends ListTab {
  /** Shown below the tab's name. */
  text: string
  load(body: ListRequest): Promise<PageReply<GoodsItem>>
}

const pageSize = 20

const wantsPersonalGoods = (): boolean => {
  const { isLogin, userInfo } = useUserStore()
  return isLogin && isOn(userInfo.personalizeGoodsRecommend)
}

/**
 * The phone's advertising id, or an empty string if the app doesn't know it yet. Goods never wait for the id:
 * `useHomeFeed` loads the personal ones when it becomes known.
 */
function advertisingId(): string {
  const system = useSystemStore()
  if (!system.advertisingId) {
    void getAdvertisingId({ maxRetry: 1 }).then((found) => {
      if (found.advertisingId) system.setAdvertisingIdAction(found)
    })
  }
  return system.advertisingId.trim()
}

/**
 * Loads personal goods first. When there are none, or no more, it continues with the general list from its first page.
 */
function personalFirst(
  guess: (pageNo: number, deviceValue: string) => Promise<GoodsItem[]>,
  general: (body: { currentPage: number; pageSize: number }) => ReturnType<typeof getJDBrandGood>,
) {
  let state = { isGeneral: false, generalPage: 1 }
  return {
    isGeneral: () => state.isGeneral,
    async load({ currentPage = 1 }: ListRequest) {
      if (currentPage === 1) state = { isGeneral: false, generalPage: 1 }
      // A request that is still running when the list starts again must not change the new state.
      const ownState = state
      if (!ownState.isGeneral) {
        const device = wantsPersonalGoods() ? advertisingId() : ''
        const personal = device ? await guess(currentPage, device).catch(() => []) : []
        if (personal.length) return { list: personal }
        ownState.isGeneral = true
      }
      const page = pageOf(await general({ currentPage: ownState.generalPage, pageSize }))
      if (page.list?.length) ownState.generalPage++
      return page
    },
  }
}

const byRequestId = (request: typeof getPddHOTGood) => ({
  load: (body: ListRequest) => request(body).then(pageOf),
  pageField: { requestId: 'requestId' },
})

async function guessTaobao(pageNo: number, deviceValue: string): Promise<GoodsItem[]> {
  const deviceType = useSystemStore().advertisingType.toUpperCase()
  const { data } = await getTaoBaoGuessYouLike({ pageNo, pageSize, deviceType, deviceValue })
  return (data?.resultList ?? []).map(mapTaobaoGuessItem)
}

const jdIdTypes: Readonly<Record<string, number | undefined>> = { idfa: 32, oaid: 32768 }
async function guessJd(pageNo: number, userId: string): Promise<GoodsItem[]> {
  const userIdType = jdIdTypes[useSystemStore().advertisingType.toLowerCase()]
  const { data } = await getJdGuessYouLike({ pageNo, pageSize, ...(userIdType && { userIdType, userId }) })
  return data?.resultList ?? []
}

const taobaoGoods = () => personalFirst(guessTaobao, getTaoBaoRecommendGoods)

/** The request that `preloadFirstGoods` has sent. */
let preloaded: { goods: ReturnType<typeof taobaoGoods>; page: Promise<PageReply<GoodsItem>> } | undefined

/**
 * Requests the home page's first goods when the app starts, while the page is still being drawn. Resolves once
 * they have loaded or failed.
 */
export function preloadFirstGoods(): Promise<unknown> {
  const goods = taobaoGoods()
  preloaded = { goods, page: goods.load({ currentPage: 1, pageSize }) }
  return preloaded.page.catch(() => {})
}

/** The goods of the home page, with one tab per platform. Only the open tab loads. */
export function useHomeFeed() {
  const taobao = preloaded?.goods ?? taobaoGoods()
  let firstPage = preloaded?.page
  preloaded = undefined
  function loadTaobao(body: ListRequest): Promise<PageReply<GoodsItem>> {
    const page = firstPage ?? taobao.load(body)
    firstPage = undefined
    return page
  }
  const jd = personalFirst(guessJd, getJDBrandGood)
  const feed = tabPagination((body: ListRequest, { load }: HomeFeedTab) => load(body), { pageSize })
  feed.initTabs([
    { key: 'tb', name: '淘宝', text: '为你推荐', load: loadTaobao },
    { key: 'jd', name: '京东', text: '品质好货', load: jd.load },
    { key: 'pdd', name: '拼多多', text: '热销爆品', ...byRequestId(getPddHOTGood) },
    { key: 'dy', name: '抖音', text: '超值推荐', ...byRequestId(getPddGreatValueRecommendation) },
    { key: 'wph', name: '唯品会', text: '大牌一折', ...byRequestId(getVipMajorSuit) },
  ])
  void feed.switchTab('tb')

  watch(
    () => useUserStore().hasProfile,
    () => feed.reload(),
  )
  // When the advertising id becomes known late, personal goods replace the general ones.
  watch(
    () => useSystemStore().advertisingId,
    (id, before) => {
      if (!id || before || !wantsPersonalGoods()) return
      for (const [key, goods] of Object.entries({ tb: taobao, jd })) {
        if (!goods.isGeneral()) continue
        if (key === feed.currentTab.value) void feed.refresh()
        else feed.clearTabCache(key)
      }
    },
    // The id may have become known since the first goods were requested.
    { immediate: true },
  )
  return feed
}
