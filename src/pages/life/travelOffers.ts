import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { JumpAction } from '@/base/jumpAction'
import type { AllianceType } from '@/base/platforms'
import { latest } from '@/common/answers/latest'
import { openConverted } from '@/common/jumps/openAllianceActivity'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { openWebPage } from '@/common/jumps/openWebPage'
import { pageOf, usePagination } from '@/common/paging'
import type { AllianceActivity } from '@/common/service/allianceActivity'
import { type ApiResponse, get, query } from '@/common/service/client'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'
import type { ChannelIcon } from '@/components/picture/channelIcon'
import { type LocationInfo, useLifeStore } from '@/store/modules/life'
import { useUserStore } from '@/store/modules/user'
import { isSamePlace } from './lifeDeals'

type Sent<Value = string | number> = Value | null

export interface OfferTab {
  name: string
  value: string
  /** A mini program, which opens in place of a list. */
  appOriginId?: string
  path?: string
}

interface Offer {
  itemImg?: string
  itemTitle?: string
  price?: Sent
  /** The lowest of several, where there is no single price. */
  miniPrice?: Sent
  /** A page of a mini program, or else a web page. */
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
export const getTravelZoneModules = () => get<(JumpAction & { imageUrl?: string })[] | null>('/api/travelZone/getModule')
export const getTravelZoneList = (body: ListRequest) => query<ListAnswer<TravelOffer> | null>('/api/travelZone/list', body)

export const getTongchengTabs = () => get<OfferTab[] | null>('/api/localLife/tc/tabList')
export const queryTongchengActivities = (body: { city?: string; productType: 10 }) =>
  query<(AllianceActivity & { pictureUrl?: string })[] | null>('/api/localLife/tc/activity/queryActivityList', body)
export const getTongchengList = (body: ListRequest) => query<ListAnswer<TongchengOffer> | null>('/api/localLife/tc/list', body)

interface TravelOffers<Item> {
  askTabs: () => Promise<ApiResponse<OfferTab[] | null>>
  askOffers: (body: ListRequest) => Promise<ApiResponse<ListAnswer<Item> | null>>
  /** What of the user's place the gateway wants to know. */
  fields: (place: Partial<LocationInfo>) => object
  /** The tabs that hold only what is around him. */
  nearTabs: readonly string[]
  /** The tabs, too, are asked for anew when he is elsewhere. */
  onMove?: () => void
}

/** Travel offers, in a list for each tab that the gateway names. They follow the user's place. */
export function useTravelOffers<Item>({ askTabs, askOffers, fields, nearTabs, onMove }: TravelOffers<Item>) {
  const life = useLifeStore()
  const queryParams = reactive({ type: undefined as string | undefined, ...fields(life.locationInfo ?? {}) })
  const list = usePagination((body: ListRequest) => askOffers(body).then(pageOf), { params: { queryParams } })
  // At first the tabs are on their way.
  list.state.status = 'loading'

  const tabs = shallowRef<readonly OfferTab[]>([])
  const lacksTabs = ref(true)
  function choose(type: string | undefined) {
    queryParams.type = type
    void list.refresh()
  }
  const ask = latest()
  /** Begins with the first tab. */
  async function load() {
    const isLatest = ask()
    // A failure has shown its toast. There are offers without tabs, too.
    const answer = await askTabs().catch(() => undefined)
    if (!isLatest()) return
    lacksTabs.value = false
    tabs.value = answer?.data ?? []
    choose(tabs.value[0]?.value)
  }

  watch(
    () => life.locationInfo,
    (now, before) => {
      if (isSamePlace(now, before)) return
      Object.assign(queryParams, fields(now ?? {}))
      if (!onMove) return void list.refresh()
      onMove()
      void load()
    },
  )

  return reactive({
    list,
    tabs,
    /** They have yet to come: whatever stands in their place keeps the list where it is. */
    lacksTabs,
    current: computed(() => queryParams.type ?? ''),
    lacksPlace: computed(() => !life.locationInfo?.latitude && nearTabs.includes(queryParams.type ?? '')),
    choose,
    loadMissing: async () => {
      if (!tabs.value.length) await load()
    },
  })
}

/** A price, or the lowest of several; a "起" follows where the offer has no single one. */
export const priceText = (sent: Sent | undefined, { price, miniPrice }: Offer): string => `${sent || miniPrice || 0}${price ? '' : '起'}`

async function openPage({ appOriginId: id, xccPath: path, linkUrl: url = '' }: Offer, title?: string) {
  if (id && path) void openInPlatformApp({ id, path })
  else await openWebPage({ url, title })
}

export const openTongchengOffer = (offer: TongchengOffer) => openPage(offer)

export async function openTravelOffer(offer: TravelOffer): Promise<void> {
  const { allianceType, appOriginId, xccPath, linkUrl, itemTitle, originGoodsId: param = '' } = offer
  if (!(await useUserStore().isAuthorised(allianceType ?? ''))) return
  if ((appOriginId && xccPath) || linkUrl) return openPage(offer, itemTitle)
  const request = { param, allianceType: allianceType as AllianceType, paramType: paramTypes.goods }
  const { data } = await whileLoading(() => platformLinkConversion(request))
  openConverted(data ?? {})
}
