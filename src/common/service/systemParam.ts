import { apiClient, get } from './client'

/** The value itself as text, or a record that holds it. Read it with readRemoteSetting. */
export type SystemParamReply = string | { paramValue?: unknown; status?: number | string } | null

export const getByKey = (key: string, options?: { isQuiet: boolean }) =>
  apiClient.request<SystemParamReply>({ ...options, method: 'GET', url: '/api/lzv/common/lzParam/getByKey', data: { key } })

export interface DictionaryItem {
  itemKey?: string
  itemLabel?: string
  itemValue?: string | number
  sort?: number
}

export const listByType = (dictType: string) => get<DictionaryItem[]>('/api/lzv/common/lzDict/listByType', { dictType })
