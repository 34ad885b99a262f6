import { promiseTimeout } from '@vueuse/core'
import { reactive, ref } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { groupsOf } from '@/base/groupsOf'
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

function storedBlocks(): Partial<HomeDataCache> {
  const stored = Object(cleanResponse(storage.get('homeData')))
  const lists = Object.keys(noBlocks()).filter((name) => Array.isArray(stored[name]))
  return Object.fromEntries(lists.map((name) => [name, stored[name]]))
}
const storedIcons = (): HomeIconCategory[] => {
  const icons = cleanResponse(storage.get('homeSwiperList'))
  return Array.isArray(icons) ? icons : []
}

const orNull = <T>(request: Promise<ApiResponse<T>>) => request.catch(() => null)

const bubblesKey = 'app.home.bubble.nav.config'

export function useHomeBlocks() {
  const blocks = reactive({ ...noBlocks(), ...storedBlocks() }) as HomeDataCache
  const icons = ref(storedIcons())
  const bubbles = ref(parseBubbleNavConfig(storage.get('homeBubbles')))
  const isCached = [blocks.bannerList, blocks.hotGoodsData, blocks.squareList, blocks.bbList, icons.value].some(
    ({ length }) => length > 0,
  )
  const isLoaded = ref(false)
  /** Nearly all requests of `loadHomeUpperSection` have failed. The page sends them again when it is next shown. */
  const haveBlocksFailed = ref(false)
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
    const loaded: Partial<HomeDataCache> = {}
    if (upper?.data) {
      loaded.bannerList = upper.data.topBanners ?? []
      loaded.activityBannerList = upper.data.capsuleBanners ?? []
      loaded.activityList = (upper.data.tofuBlocks ?? []).slice(0, 4)
      loaded.focusData = upper.data.focusLeft ?? []
      loaded.focusRtData = upper.data.focusRightTop ?? []
      loaded.focusRbData = upper.data.focusRightBottom ?? []
    }
    if (hot?.data) loaded.hotGoodsData = groupsOf(hot.data, 3)
    if (headlines?.data) loaded.bbList = headlines.data
    if (squares?.data) loaded.squareList = squares.data.slice(0, 5)
    // These three become empty if their requests fail. The others keep what they show.
    Object.assign(blocks, { hotGoodsData: [], bbList: [], squareList: [] }, loaded)
    storage.set('homeData', { ...storedBlocks(), ...loaded })
    haveBlocksFailed.value = !upper && !hot && !headlines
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

  /**
   * Loads everything. On the first start, all blocks appear together, because one that came later would move what the
   * user is about to tap. The icons and the bubbles delay the others by a second at most.
   */
  async function loadBlocks(): Promise<void> {
    const iconsAndBubbles = Promise.all([loadHomeIconGrid(), loadBubbles()])
    await Promise.all([loadHomeUpperSection(), Promise.race([iconsAndBubbles, promiseTimeout(1000)])])
    isLoaded.value = true
  }

  return {
    blocks,
    icons,
    bubbles,
    isCached,
    isLoaded,
    haveBlocksFailed,
    loadBlocks,
    loadHomeUpperSection,
    loadHomeIconGrid,
    loadBubbles,
  }
}
