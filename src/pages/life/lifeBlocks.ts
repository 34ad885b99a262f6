import { computed, reactive, ref, watch } from 'vue'
import type { ChannelIcon } from '@/base/jumpAction'
import { useCachedList, useCachedRegion } from '@/common/blocks'
import { pageOf, usePagination } from '@/common/paging'
import { get, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { getNetworkType } from '@/platform/network'

export interface DiamondIcon extends ChannelIcon {
  /** Shown below the name. */
  text?: string
}
const getDiamondIcons = () => get<DiamondIcon[] | null>('/api/localLife/getDiamondIcons')

export interface FilmItem {
  id: number | string
  movieName?: string
  posterUrl?: string
  publishDate?: string | number | null
}
/** The index is the number by which the gateway knows a kind. */
export const filmKinds = ['热映影片', '即将上映']
const searchMovie = (body: ListRequest) => query<ListReply<FilmItem> | null>('/api/search/searchMovie', body)

export const ticketEntrance = () => query<{ url?: string } | null>('/api/davEvo/ticketEntrance')

/**
 * The blocks above the tabs of the life page. All but the films are saved on the phone, so that the next
 * start shows them immediately.
 */
export function useLifeBlocks() {
  const region = (number: number) => useCachedRegion(() => number, 'life_region_')
  const banners = region(6)
  const icons = useCachedList(() => 'life_icons', getDiamondIcons)
  /** Three pictures in the first row, two in the second. Each shows the first item of its banner region. */
  const pictures = [18, 19, 20, 21, 22].map(region)
  const films = usePagination((body: ListRequest) => searchMovie(body).then(pageOf), {
    autoLoad: true,
    params: { queryParams: { goodsType: 0 } },
  })

  const isAnyLoaded = computed(() => banners.hasLoaded.value || icons.hasLoaded.value)
  /** True if the phone had no network at the start. Only a response sets it back. */
  const isOffline = ref(false)
  watch(isAnyLoaded, (has) => {
    if (has) isOffline.value = false
  })
  getNetworkType().then(
    (type) => {
      isOffline.value = type === 'none' && !isAnyLoaded.value
    },
    (error) => console.debug('监听网络是否通畅失败', error),
  )

  const loadPictures = () => Promise.all(pictures.map(({ load }) => load()))
  /** Loads what hasn't loaded yet. */
  const loadMissing = () =>
    Promise.all([banners.load(), icons.load(), loadPictures(), films.state.failedLoad ? films.refresh() : undefined])
  /** Reloads everything except the pictures: they rarely change, so only missing ones are loaded. */
  const reload = () => Promise.all([banners.reload(), icons.reload(), films.refresh(), loadPictures()])

  return reactive({
    banners: banners.items,
    icons: icons.items,
    isWaiting: computed(() => banners.isWaiting.value || icons.isWaiting.value),
    pictures: computed(() => pictures.map(({ items }) => items.value[0])),
    /** False once it is certain that there are no pictures. */
    hasPictures: computed(() => pictures.some(({ items, isWaiting }) => isWaiting.value || items.value.length)),
    films,
    isOffline,
    loadMissing,
    reload,
  })
}
export type LifeBlocks = ReturnType<typeof useLifeBlocks>
