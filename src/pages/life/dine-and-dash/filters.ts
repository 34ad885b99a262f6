import { platforms } from './platforms'

export type FilterValue = number | string | null

/** What the restaurants are filtered and sorted by. Null lets all of them through. */
export interface BwcFilters {
  platform: FilterValue
  /** "asc": the nearest first. Null: the highest refund first. */
  sort: FilterValue
  /** 1: only plans that need no review. */
  onlyOrder: FilterValue
  /** 1: only shops with places left. */
  ableJoin: FilterValue
}
export const defaultFilters: Readonly<BwcFilters> = { platform: null, sort: 'asc', onlyOrder: null, ableJoin: null }

export interface FilterOption {
  name: string
  value: FilterValue
}
export interface Filter {
  field: keyof BwcFilters
  name: string
  options: readonly FilterOption[]
  /** The name of the option that switches the filter off. Not every view shows it. */
  all?: string
}

// The page of the programme, the life page and the life search all show these filters, each in its own way.

export const platformFilter: Filter = { field: 'platform', name: '平台', options: platforms, all: '全部平台' }
export const sortFilter: Filter = {
  field: 'sort',
  name: '排序',
  options: [
    { name: '距离最近', value: 'asc' },
    { name: '高返利', value: null },
  ],
}
export const otherFilters: readonly Filter[] = [
  { field: 'onlyOrder', name: '活动类型', options: [{ name: '无需评价', value: 1 }], all: '全部' },
  { field: 'ableJoin', name: '抢购状态', options: [{ name: '只看可抢', value: 1 }], all: '全部' },
]

/** A filter's options, including the one that switches it off. */
export const optionsWithAll = ({ options, all }: Filter): readonly FilterOption[] =>
  all ? [{ name: all, value: null }, ...options] : options
