import { get } from './client'

/** The value as text, or an object that contains it. Use `readRemoteSetting` to read a setting. */
export type SystemParamReply = string | { paramValue?: unknown; status?: number | string } | null

/**
 * Quiet by default: if the request fails, the setting's default is used. Only pages that show nothing but the setting
 * report the failure themselves. Pass `isQuiet: false` if a tap can't do anything without the setting.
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
