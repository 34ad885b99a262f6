import { reactive, ref, shallowRef } from 'vue'
import { shareRunning } from '@/common/requests/shareRunning'
import { get } from '@/common/service/client'
import { nav, toast, usePage } from '@/router'
import { useLifeStore } from '@/store/modules/life'
import { getCityInitial } from './cityInitial'

export interface CityEntry {
  id?: number | string
  name: string
  longitude?: number | string
  latitude?: number | string
  province?: string
  administrativeCode?: string
}

/** The cities with the same initial. */
export interface CityGroup {
  letter: string
  cities: CityEntry[]
}

export const citySidebarLetters = [...'ABCDEFGHIJKLMNOPQRSTWXYZ']

/** The gateway calls the latitude `dimension`. */
type SentCity = Omit<CityEntry, 'latitude'> & { dimension?: number | string }
const getCityList = () => get<SentCity[] | null>('/api/localLife/getCityList')

const collator = new Intl.Collator('zh-CN', { sensitivity: 'accent' })

export async function groupCitiesByInitial(cities: readonly CityEntry[]): Promise<CityGroup[]> {
  const groups = new Map<string, CityEntry[]>()
  const letters = await Promise.all(cities.map(({ name }) => getCityInitial(name)))
  cities.forEach((city, index) => {
    const letter = letters[index]!
    groups.set(letter, [...(groups.get(letter) ?? []), city])
  })
  return [...groups]
    .map(([letter, group]) => ({ letter, cities: group.sort((a, b) => collator.compare(a.name, b.name)) }))
    .sort((a, b) => (a.letter < b.letter ? -1 : 1))
}

/** Keeps the cities whose names contain the text. Groups without any are removed. */
export function filterCities(groups: readonly CityGroup[], text: string): CityGroup[] {
  const wanted = text.trim()
  return groups
    .map(({ letter, cities }) => ({ letter, cities: cities.filter(({ name }) => name.includes(wanted)) }))
    .filter(({ cities }) => cities.length)
}

/**
 * All cities with local life services: `void cities.load()`. `failure` is the toast that shows if they can't be loaded.
 */
export function useCities(failure: string) {
  const page = usePage()
  const groups = shallowRef<CityGroup[]>([])
  const all = shallowRef<CityEntry[]>([])
  const hasFailed = ref(false)
  const isLoading = ref(false)

  const loadAll = shareRunning(async () => {
    hasFailed.value = false
    isLoading.value = true
    try {
      const { data } = await getCityList()
      const sent = Array.isArray(data) ? data.filter(({ name }) => name) : []
      const cities = sent.map(({ dimension, ...city }): CityEntry => ({ ...city, latitude: dimension }))
      groups.value = await groupCitiesByInitial(cities)
      all.value = cities
    } catch (error) {
      console.debug(`${failure}:`, error)
      hasFailed.value = true
      if (nav.isOpen(page.key)) toast(failure)
    } finally {
      isLoading.value = false
    }
  })
  /** Loads the cities if they haven't loaded yet. Never rejects. */
  async function load(): Promise<void> {
    if (!groups.value.length) await loadAll()
  }
  return reactive({ groups, all, hasFailed, isLoading, load })
}
export type Cities = ReturnType<typeof useCities>

const withoutSuffix = (name?: string | null): string => (name ?? '').trim().replace(/市$/, '')

/**
 * Finds a city by its name, with or without "市". An exact match comes first, then a city whose name contains
 * the text or is part of it.
 */
export function findCity(cities: readonly CityEntry[], name?: string | null): CityEntry | undefined {
  const wanted = withoutSuffix(name)
  if (!wanted) return
  return (
    cities.find((city) => withoutSuffix(city.name) === wanted) ??
    cities.find((city) => city.name.includes(wanted) || wanted.includes(withoutSuffix(city.name)))
  )
}

/** Stores the city as the user's place for all life pages. */
export function storeCity({ name, longitude, latitude, province = '', administrativeCode = '' }: CityEntry): void {
  const place = { city: name, longitude, latitude, province, administrativeCode }
  useLifeStore().setLocation({ ...place, district: '', poiName: '', address: '', manual: true })
}
