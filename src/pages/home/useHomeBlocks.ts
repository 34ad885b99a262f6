import { promiseTimeout } from '@vueuse/core'
import { reactive, ref } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { rememberUser } from '@/base/rememberUser'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { type BannerItem, type HeadlineItem, queryBannerRegions, queryHeadlines } from '@/common/service/banners'
import { cleanResponse } from '@/common/service/cleanResponse'
import type { ApiResponse } from '@/common/service/client'
import { getByKey } from '@/common/service/systemParam'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'
import { storage } from '@/platform/storage'
import { getHomeUpperSection, getHotSellingGoods, getRozModuleByDBV2, type HomeIconCategory } from './homeRequests'
import { parseBubbleNavConfig } from './noticeAndBubbles'

/** The data of the blocks above the feed. It is saved on the phone, so that the next start can show it immediately. */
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
    Object.entries(Object(cleanResponse(storage.get('homeData')))).filter(([name, list]) => name in noBlocks() && Array.isArray(list)),
  )
const storedIcons = (): HomeIconCategory[] => {
  const icons = cleanResponse(storage.get('homeSwiperList'))
  return Array.isArray(icons) ? icons : []
}

const groupsOf = <Item>(items: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, group) => items.slice(group * size, (group + 1) * size))

const orNull = <T>(request: Promise<ApiResponse<T>>) => request.catch(() => null)

const bubblesKey = 'app.home.bubble.nav.config'

export function useHomeBlocks() {
  const blocks = reactive({ ...noBlocks(), ...storedBlocks() }) as HomeDataCache
  const icons = ref(storedIcons())
  const bubbles = ref(parseBubbleNavConfig(storage.get('homeBubbles')))
  const isCached = [blocks.bannerList, blocks.hotGoodsData, blocks.squareList, blocks.bbList, icons.value].some(({ length }) => length > 0)
  const isLoaded = ref(false)
  /** False if nearly all requests failed. They are then sent again when the page is next shown. */
  const isUpperOk = ref(true)
  const requests = trackLatestRequest()

  async function loadHomeUpperSection(): Promise<void> {
    const isLatest = requests.start()
    const isSameUser = rememberUser()
    const [upper, hot, headlines, squares] = await Promise.all([
      orNull(getHomeUpperSection()),
      orNull(getHotSellingGoods()),
      orNull(queryHeadlines()),
      orNull(queryBannerRegions({ region: 25 })),
    ])
    if (!isLatest()) return
    // After a sign-out, the requests of the former user fail. The page still shows, so they are sent again.
    if (!isSameUser()) return loadHomeUpperSection()
    const loaded: Partial<HomeDataCache> = {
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
    Object.assign(blocks, { hotGoodsData: [], bbList: [], squareList: [] }, loaded)
    storage.set('homeData', { ...storedBlocks(), ...loaded })
    isUpperOk.value = Boolean(upper || hot || headlines)
  }

  async function loadHomeIconGrid(): Promise<void> {
    const reply = await orNull(getRozModuleByDBV2())
    if (!reply) return
    icons.value = reply.data ?? []
    storage.set('homeSwiperList', icons.value)
  }

  async function loadBubbles(): Promise<void> {
    const reply = await orNull(getByKey(bubblesKey))
    if (!reply) return
    const config = parseRemoteSetting<unknown>(reply.data, null, { key: bubblesKey })
    bubbles.value = parseBubbleNavConfig(config)
    storage.set('homeBubbles', config)
  }

  /** On the first start, all blocks appear together. One that came later would move what the user is about to tap. */
  async function loadBlocks(): Promise<void> {
    const others = Promise.all([loadHomeIconGrid(), loadBubbles()])
    await Promise.all([loadHomeUpperSection(), Promise.race([others, promiseTimeout(1000)])])
    isLoaded.value = true
  }

  return { blocks, icons, bubbles, isCached, isLoaded, isUpperOk, loadBlocks, loadHomeUpperSection, loadHomeIconGrid, loadBubbles }
}
