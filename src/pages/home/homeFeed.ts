import { ref, watch } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { type Pagination, pageOf, usePagination } from '@/common/paging'
import { getAdvertisingId } from '@/common/phone/deviceIds'
import type { ListRequest } from '@/common/service/lists'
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

export const homeFeedTabs = [
  { id: 'tb', name: '淘宝', text: '为你推荐' },
  { id: 'jd', name: '京东', text: '品质好货' },
  { id: 'pdd', name: '拼多多', text: '热销爆品' },
  { id: 'dy', name: '抖音', text: '超值推荐' },
  { id: 'wph', name: '唯品会', text: '大牌一折' },
] as const
export type HomeFeedTab = (typeof homeFeedTabs)[number]['id']

const pageSize = 20

const wantsPersonalGoods = (): boolean => {
  const { isLogin, userInfo } = useUserStore()
  return isLogin && Number(userInfo.personalizeGoodsRecommend) === 1
}

/** What the phone is known by to advertisers; empty when it doesn't say. */
async function advertisingId(): Promise<string> {
  const system = useSystemStore()
  if (!system.advertisingId) {
    const found = await getAdvertisingId().catch(() => undefined)
    if (found?.advertisingId) system.setAdvertisingIdAction(found)
  }
  return system.advertisingId.trim()
}

/** Goods meant for this user first; when there are none, or no more, the general list from its first page. */
function personalFirst(
  guess: (pageNo: number, deviceValue: string) => Promise<GoodsItem[]>,
  general: (body: { currentPage: number; pageSize: number }) => ReturnType<typeof getJDBrandGood>,
) {
  let state = { isGeneral: false, generalPage: 1 }
  const list = usePagination(async ({ currentPage = 1 }: ListRequest) => {
    if (currentPage === 1) state = { isGeneral: false, generalPage: 1 }
    const mine = state
    if (!mine.isGeneral) {
      const device = wantsPersonalGoods() ? await advertisingId() : ''
      const personal = device ? await guess(currentPage, device).catch(() => []) : []
      if (personal.length) return { list: personal }
      mine.isGeneral = true
    }
    const page = pageOf(await general({ currentPage: mine.generalPage, pageSize }))
    if (page.list?.length) mine.generalPage++
    return page
  })
  // The id can come late: then the goods meant for this user take the place of the general ones.
  watch(
    () => useSystemStore().advertisingId,
    (id, before) => {
      if (id && !before && state.isGeneral && wantsPersonalGoods()) void list.refresh()
    },
  )
  return list
}

const byRequestId = (request: typeof getPddHOTGood) =>
  usePagination((body: ListRequest) => request(body).then(pageOf), { pageField: { requestId: 'requestId' } })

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

/** A list for each platform. Only the one that shows loads; its form is the one that `ScrollList` takes. */
export function useHomeFeed() {
  const lists: Record<HomeFeedTab, Pagination<GoodsItem>> = {
    tb: personalFirst(guessTaobao, getTaoBaoRecommendGoods),
    jd: personalFirst(guessJd, getJDBrandGood),
    pdd: byRequestId(getPddHOTGood),
    dy: byRequestId(getPddGreatValueRecommendation),
    wph: byRequestId(getVipMajorSuit),
  }
  const currentTab = ref<HomeFeedTab>('tb')
  const current = () => lists[currentTab.value]
  const refreshCurrentTab = () => current().refreshCallback()

  watch(currentTab, () => {
    if (!current().state.initialized) void refreshCurrentTab()
  })
  watch(
    () => useUserStore().isLogin,
    () => {
      for (const list of Object.values(lists)) list.resetState()
      void refreshCurrentTab()
    },
  )
  void refreshCurrentTab()

  return { currentTab, getCurrentState: () => current().state, refreshCurrentTab, loadNextPage: () => current().loadNextPage() }
}
