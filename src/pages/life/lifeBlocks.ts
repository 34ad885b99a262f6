import { computed, reactive, ref, watch } from 'vue'
import { useKeptList, useKeptRegion } from '@/common/blocks'
import { pageOf, usePagination } from '@/common/paging'
import { get, query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import type { ChannelIcon } from '@/components/picture/channelIcon'
import { getNetworkType } from '@/platform/network'

export interface DiamondIcon extends ChannelIcon {
  /** Under the name. */
  text?: string
}
const getDiamondIcons = () => get<DiamondIcon[] | null>('/api/localLife/getDiamondIcons')

export interface FilmItem {
  id: number | string
  movieName?: string
  posterUrl?: string
  publishDate?: string | number | null
}
/** By the gateway's number. */
export const filmKinds = ['热映影片', '即将上映']
const searchMovie = (body: ListRequest) => query<ListAnswer<FilmItem> | null>('/api/search/searchMovie', body)

export const ticketEntrance = () => query<{ url?: string } | null>('/api/davEvo/ticketEntrance')

/** What stands over the tabs of the life page. All but the films stays on the phone, so that the next start shows it at once. */
export function useLifeBlocks() {
  const region = (number: number) => useKeptRegion(() => number, 'life_region_')
  const banners = region(6)
  const icons = useKeptList(() => 'life_icons', getDiamondIcons)
  /** Three in the first row, two in the second; each shows the first item of its region. */
  const pictures = [18, 19, 20, 21, 22].map(region)
  const films = usePagination((body: ListRequest) => searchMovie(body).then(pageOf), {
    autoLoad: true,
    params: { queryParams: { goodsType: 0 } },
  })

  const hasAnswer = computed(() => banners.hasCome.value || icons.hasCome.value)
  /** The phone has started without a network. Only an answer ends that. */
  const isOffline = ref(false)
  watch(hasAnswer, (has) => {
    if (has) isOffline.value = false
  })
  getNetworkType().then(
    (type) => {
      isOffline.value = type === 'none' && !hasAnswer.value
    },
    (error) => console.debug('监听网络是否通畅失败', error),
  )

  const loadFilms = () => films.refresh()
  /** What hasn't come yet. */
  const loadMissing = () => Promise.all([...[banners, icons, ...pictures].map(({ load }) => load()), films.state.failedLoad && loadFilms()])
  /** The pictures seldom change: they come once. */
  const loadAnew = () => Promise.all([banners.reload(), icons.reload(), loadFilms(), ...pictures.map(({ load }) => load())])

  return reactive({
    banners: banners.items,
    icons: icons.items,
    isWaiting: computed(() => banners.isWaiting.value || icons.isWaiting.value),
    pictures: computed(() => pictures.map(({ items }) => items.value[0])),
    /** False once it is known that there are none. */
    hasPictures: computed(() => pictures.some(({ items, isWaiting }) => isWaiting.value || items.value.length)),
    films,
    isOffline,
    loadMissing,
    loadAnew,
  })
}
export type LifeBlocks = ReturnType<typeof useLifeBlocks>
