import { type DictionaryItem, listByType } from '@/common/service/systemParam'

const known = new Map<string, DictionaryItem[]>()
const loads = new Map<string, Promise<DictionaryItem[]>>()

async function load(type: string): Promise<DictionaryItem[]> {
  try {
    const { data } = await listByType(type)
    const items = Array.isArray(data) ? data : []
    known.set(type, items)
    return items
  } catch (failure) {
    console.debug(`加载字典失败 dictType=${type}`)
    const items = known.get(type)
    if (items) return items
    throw failure
  }
}

/** A dictionary of the gateway, asked for once while the app runs, or anew with `force`. */
export async function loadDict(type: string, { force = false } = {}): Promise<DictionaryItem[]> {
  if (!type) return []
  const ready = force ? undefined : (known.get(type) ?? loads.get(type))
  if (ready) return ready
  const loading = load(type).finally(() => {
    if (loads.get(type) === loading) loads.delete(type)
  })
  loads.set(type, loading)
  return loading
}

/** What the user reads for an entry. */
export const dictLabel = (item: DictionaryItem): string => item.itemLabel || item.itemKey || ''
