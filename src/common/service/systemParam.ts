import { get } from './client'

/** The value itself as text, or a record that holds it. Read it with readRemoteSetting. */
export type SystemParamReply = string | { paramValue?: unknown; status?: number | string } | null

/**
 * Nobody hears of a failure: the setting counts as absent. Only pages that show nothing else tell it themselves, and what a tap
 * can't do without it isn't quiet.
 */
export const getByKey = (key: string, { isQuiet = true } = {}) =>
  get<SystemParamReply>('/api/lzv/common/lzParam/getByKey', { key }, { isQuiet })

export interface DictionaryItem {
  itemKey?: string
  itemLabel?: string
  itemValue?: string | number
  sort?: number
}

export const listByType = (dictType: string) => get<DictionaryItem[]>('/api/lzv/common/lzDict/listByType', { dictType })
