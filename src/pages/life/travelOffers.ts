import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { ChannelIcon, JumpAction } from '@/base/jumpAction'
import type { AllianceType } from '@/base/platforms'
import { openConverted } from '@/common/jumps/openConverted'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { openWebPage } from '@/common/jumps/openWebPage'
import { pageOf, usePagination } from '@/common/paging'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import type { AllianceActivity } from '@/common/service/allianceActivity'
import { type ApiResponse, get, query } from '@/common/service/client'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'
import { type LocationInfo, useLifeStore } from '@/store/modules/life'
import { useUserStore } from '@/store/modules/user'
import type { Sent } from './lifeDeals'
import { isPlaceKnown, isSamePlace } from './userPlace'

export interface OfferTab {
  name: string
  value: string
  /** If set, the tab opens this mini program instead of a list. */
  appOriginId?: string
  path?: string
}

interface Offer {
  itemImg?: string
  itemTitle?: string
  price?: Sent
  /** The lowest price, if the offer has several. */
  miniPrice?: Sent
  /** The offer opens this page of a mini program. If there is none, it opens `linkUrl` as a web page. */
  appOriginId?: string
  xccPath?: string
  linkUrl?: string
}

export interface TravelOffer extends Offer {
  originGoodsId?: string
  allianceType?: AllianceType
  estimatedMoney?: Sent
  commentScore?: Sent
  tags?: Sent<string[]>
  showDate?: Sent<string>
  venueName?: Sent<string>
  sellPrice?: Sent
  shopName?: Sent<string>
}

export interface TongchengOffer extends Offer {
  commission?: Sent
}

export const getTravelZoneTabs = () => get<OfferTab[] | null>('/api/travelZone/getTabs')
export const getTravelZoneActivities = () =>
  get<{ name: string; children?: ChannelIcon[] | null }[] | null>('/api/travelZone/getTravelActivity')
export const getTravelZoneModules = () =>
  get<(JumpAction & { imageUrl?: string })[] | null>('/api/travelZone/getModule')
export const getTravelZoneList = (body: ListRequest) =>
  query<ListReply<TravelOffer> | null>('/api/travelZone/list', body)

export const getTongchengTabs = () => get<OfferTab[] | null>('/api/localLife/tc/tabList')
export const queryTongchengActivities = (body: { city?: string; productType: 10 }) =>
  query<(AllianceActivity & { pictureUrl?: string })[] | null>('/api/localLife/tc/activity/queryActivityList', body)
export const getTongchengList = (body: ListRequest) =>
  query<ListReply<TongchengOffer> | null>('/api/localLife/tc/list', body)

interface TravelOffers<Item> {
  loadTabs: () => Promise<ApiResponse<OfferTab[] | null>>
  loadOffers: (body: ListRequest) => Promise<ApiResponse<ListReply<Item> | null>>
  /** Returns the fields of the user's place that the gateway needs. */
  fields: (place: Partial<LocationInfo>) => object
  /** The tabs that only have offers near the user. They are empty while the user's place is unknown. */
  nearTabs: readonly string[]
  /** Reloads what depends on the user's place when that changes. By default, only the open tab's list reloads. */
  onMove?: () => void
}

/** Travel offers, with a list for each tab that the gateway returns. */
export function useTravelOffers<Item>({ loadTabs, loadOffers, fields, nearTabs, onMove }: TravelOffers<Item>) {
  const life = useLifeStore()
  const queryParams = reactive({ type: undefined as string | undefined, ...fields(life.locationInfo ?? {}) })
  const list = usePagination((body: ListRequest) => loadOffers(body).then(pageOf), { params: { queryParams } })
  // The tabs load first, and the list shows as loading meanwhile.
  list.state.status = 'loading'

  const tabs = shallowRef<readonly OfferTab[]>([])
  const areTabsLoading = ref(true)
  function choose(type: string | undefined) {
    queryParams.type = type
    void list.refresh()
  }
  const requests = trackLatestRequest()
  /** Loads the tabs and opens the first one. */
  async function load() {
    const isLatest = requests.start()
    // A failed request has already shown a toast. The offers load even without tabs.
    const reply = await loadTabs().catch(() => undefined)
    if (!isLatest()) return
    areTabsLoading.value = false
    tabs.value = reply?.data ?? []
    choose(tabs.value[0]?.value)
  }

  watch(
    () => life.locationInfo,
    (now, before) => {
      if (isSamePlace(now, before)) return
      Object.assign(queryParams, fields(now ?? {}))
      if (onMove) onMove()
      else void list.refresh()
    },
  )

  return reactive({
    list,
    tabs,
    load,
    /** True until the tabs have loaded. A placeholder then reserves their space, so that the list doesn't move. */
    areTabsLoading,
    current: computed(() => queryParams.type ?? ''),
    lacksPlace: computed(() => !isPlaceKnown() && nearTabs.includes(queryParams.type ?? '')),
    choose,
    loadMissing: async () => {
      if (!tabs.value.length) await load()
    },
  })
}

/** Returns the price, or the lowest one if there are several. "起" is added if the offer has no single price. */
export const priceText = (sent: Sent | undefined, { price, miniPrice }: Offer): string =>
  `${sent || miniPrice || 0}${price ? '' : '起'}`

async function openPage({ appOriginId: id, xccPath: path, linkUrl: url = '' }: Offer, title?: string) {
  if (id && path) void openInPlatformApp({ id, path })
  else await openWebPage({ url, title })
}

export const openTongchengOffer = (offer: TongchengOffer) => openPage(offer)

export async function openTravelOffer(offer: TravelOffer): Promise<void> {
  const { allianceType, appOriginId, xccPath, linkUrl, itemTitle, originGoodsId: param = '' } = offer
  if (!(await useUserStore().ensureAuthorised(allianceType ?? ''))) return
  if ((appOriginId && xccPath) || linkUrl) return openPage(offer, itemTitle)
  const request = { param, allianceType: allianceType as AllianceType, paramType: paramTypes.goods }
  const { data } = await whileLoading(() => platformLinkConversion(request))
  openConverted(data)
}
