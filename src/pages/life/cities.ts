import { reactive, ref, shallowRef } from 'vue'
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

/** What stands under a letter. */
export interface CityGroup {
  letter: string
  cities: CityEntry[]
}

export const citySidebarLetters = [...'ABCDEFGHIJKLMNOPQRSTWXYZ']

/** `dimension` is the latitude. */
type SentCity = Omit<CityEntry, 'latitude'> & { dimension?: number | string }
const getCityList = () => get<SentCity[] | null>('/api/localLife/getCityList')

const collator = new Intl.Collator('zh-CN', { sensitivity: 'accent' })

export async function groupCitiesByInitial(cities: readonly CityEntry[]): Promise<CityGroup[]> {
  const groups = new Map<string, CityEntry[]>()
  const letters = await Promise.all(cities.map(({ name }) => getCityInitial(name)))
  cities.forEach((city, place) => {
    const letter = letters[place]!
    groups.set(letter, [...(groups.get(letter) ?? []), city])
  })
  return [...groups]
    .map(([letter, group]) => ({ letter, cities: group.sort((a, b) => collator.compare(a.name, b.name)) }))
    .sort((a, b) => (a.letter < b.letter ? -1 : 1))
}

/** The groups with what is left in them of the cities whose name holds the text. */
export function filterCities(groups: readonly CityGroup[], text: string): CityGroup[] {
  const wanted = text.trim()
  return groups
    .map(({ letter, cities }) => ({ letter, cities: cities.filter(({ name }) => name.includes(wanted)) }))
    .filter(({ cities }) => cities.length)
}

/** All cities in which there is local life: `void cities.load()`. */
export function useCities(failure: string) {
  const page = usePage()
  const groups = shallowRef<CityGroup[]>([])
  const all = shallowRef<CityEntry[]>([])
  const hasFailed = ref(false)
  const isLoading = ref(false)
  let running: Promise<void> | undefined

  async function ask(): Promise<void> {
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
  }
  /** Nothing is asked for again once it is there. Never fails. */
  async function load(): Promise<void> {
    if (groups.value.length) return
    running ??= ask().finally(() => {
      running = undefined
    })
    await running
  }
  return reactive({ groups, all, hasFailed, isLoading, load })
}
export type Cities = ReturnType<typeof useCities>

const withoutSuffix = (name?: string | null): string => (name ?? '').trim().replace(/市$/, '')

/** The city that a name means, with or without its "市": first the one of that name, then one that holds it or is held by it. */
export function findCity(cities: readonly CityEntry[], name?: string | null): CityEntry | undefined {
  const wanted = withoutSuffix(name)
  if (!wanted) return
  return (
    cities.find((city) => withoutSuffix(city.name) === wanted) ??
    cities.find((city) => city.name.includes(wanted) || wanted.includes(withoutSuffix(city.name)))
  )
}

/** From now on local life is that of this city. */
export function storeCity({ name, longitude, latitude, province = '', administrativeCode = '' }: CityEntry): void {
  const place = { city: name, longitude, latitude, province, administrativeCode }
  useLifeStore().setLocation({ ...place, district: '', poiName: '', address: '', manual: true })
}
