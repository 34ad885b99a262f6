import { promiseTimeout } from '@vueuse/core'
import { reactive, ref } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { sameUser } from '@/base/sameUser'
import { latest } from '@/common/answers/latest'
import { type BannerItem, type HeadlineItem, queryBannerRegions, queryHeadlines } from '@/common/service/banners'
import type { ApiResponse } from '@/common/service/client'
import { withoutNullRows } from '@/common/service/nullRows'
import { getByKey } from '@/common/service/systemParam'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'
import { storage } from '@/platform/storage'
import { getHomeUpperSection, getHotSellingGoods, getRozModuleByDBV2, type HomeIconCategory } from './homeRequests'
import { parseBubbleNavConfig } from './strips'

/** What the blocks over the feed show; kept on the phone, so that the next start shows it at once. */
export interface HomeDataCache {
  bannerList: BannerItem[]
  activityBannerList: BannerItem[]
  activityList: BannerItem[]
  focusData: BannerItem[]
  focusRtData: BannerItem[]
  focusRbData: BannerItem[]
  hotGoodsData: GoodsItem[][]
  bbList: HeadlineItem[]
  squareList: BannerItem[]
}

const noBlocks = (): HomeDataCache => ({
  bannerList: [],
  activityBannerList: [],
  activityList: [],
  focusData: [],
  focusRtData: [],
  focusRbData: [],
  hotGoodsData: [],
  bbList: [],
  squareList: [],
})

const storedBlocks = (): Partial<HomeDataCache> =>
  Object.fromEntries(
    Object.entries(Object(withoutNullRows(storage.get('homeData')))).filter(([name, list]) => name in noBlocks() && Array.isArray(list)),
  )
const storedIcons = (): HomeIconCategory[] => {
  const icons = withoutNullRows(storage.get('homeSwiperList'))
  return Array.isArray(icons) ? icons : []
}

const groupsOf = <Item>(items: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, group) => items.slice(group * size, (group + 1) * size))

/** A failed request is null. */
const answer = <T>(request: Promise<ApiResponse<T>>) => request.catch(() => null)

const bubblesKey = 'app.home.bubble.nav.config'

export function useHomeBlocks() {
  const blocks = reactive({ ...noBlocks(), ...storedBlocks() }) as HomeDataCache
  const icons = ref(storedIcons())
  const bubbles = ref(parseBubbleNavConfig(storage.get('homeBubbles')))
  const isCached = [blocks.bannerList, blocks.hotGoodsData, blocks.squareList, blocks.bbList, icons.value].some(({ length }) => length > 0)
  const isLoaded = ref(false)
  /** False when nearly everything failed: the next show tries again. */
  const isUpperOk = ref(true)
  const ask = latest()

  async function loadHomeUpperSection(): Promise<void> {
    const isLatest = ask()
    const isHere = sameUser()
    const [upper, hot, headlines, squares] = await Promise.all([
      answer(getHomeUpperSection()),
      answer(getHotSellingGoods()),
      answer(queryHeadlines()),
      answer(queryBannerRegions({ region: 25 })),
    ])
    if (!isLatest()) return
    // Who has signed out gets no answer any more, but still sees the page.
    if (!isHere()) return loadHomeUpperSection()
    const answered: Partial<HomeDataCache> = {
      ...(upper?.data && {
        bannerList: upper.data.topBanners ?? [],
        activityBannerList: upper.data.capsuleBanners ?? [],
        activityList: (upper.data.tofuBlocks ?? []).slice(0, 4),
        focusData: upper.data.focusLeft ?? [],
        focusRtData: upper.data.focusRightTop ?? [],
        focusRbData: upper.data.focusRightBottom ?? [],
      }),
      ...(hot?.data && { hotGoodsData: groupsOf(hot.data, 3) }),
      ...(headlines?.data && { bbList: headlines.data }),
      ...(squares?.data && { squareList: squares.data.slice(0, 5) }),
    }
    Object.assign(blocks, { hotGoodsData: [], bbList: [], squareList: [] }, answered)
    storage.set('homeData', { ...storedBlocks(), ...answered })
    isUpperOk.value = Boolean(upper || hot || headlines)
  }

  async function loadHomeIconGrid(): Promise<void> {
    const reply = await answer(getRozModuleByDBV2())
    if (!reply) return
    icons.value = reply.data ?? []
    storage.set('homeSwiperList', icons.value)
  }

  async function loadBubbles(): Promise<void> {
    const reply = await answer(getByKey(bubblesKey))
    if (!reply) return
    const config = parseRemoteSetting<unknown>(reply.data, null, { key: bubblesKey })
    bubbles.value = parseBubbleNavConfig(config)
    storage.set('homeBubbles', config)
  }

  /** On the first start all blocks appear together: one that came later would push away what the user is about to tap. */
  async function loadBlocks(): Promise<void> {
    const others = Promise.all([loadHomeIconGrid(), loadBubbles()])
    await Promise.all([loadHomeUpperSection(), Promise.race([others, promiseTimeout(1000)])])
    isLoaded.value = true
  }

  return { blocks, icons, bubbles, isCached, isLoaded, isUpperOk, loadBlocks, loadHomeUpperSection, loadHomeIconGrid, loadBubbles }
}
