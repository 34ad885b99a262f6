import { type DictionaryItem, listByType } from '@/common/service/systemParam'

const cache = new Map<string, DictionaryItem[]>()
const loads = new Map<string, Promise<DictionaryItem[]>>()

async function load(type: string): Promise<DictionaryItem[]> {
  try {
    const { data } = await listByType(type)
    const items = Array.isArray(data) ? data : []
    cache.set(type, items)
    return items
  } catch (error) {
    console.debug(`加载字典失败 dictType=${type}`)
    const items = cache.get(type)
    if (items) return items
    throw error
  }
}

/** Loads a dictionary from the gateway. It is cached until the app closes; `force` loads it again. */
export async function loadDict(type: string, { force = false } = {}): Promise<DictionaryItem[]> {
  if (!type) return []
  const ready = force ? undefined : (cache.get(type) ?? loads.get(type))
  if (ready) return ready
  const loading = load(type).finally(() => {
    if (loads.get(type) === loading) loads.delete(type)
  })
  loads.set(type, loading)
  return loading
}

/** The text that users see for an entry. */
export const dictLabel = (item: DictionaryItem): string => item.itemLabel || item.itemKey || ''
