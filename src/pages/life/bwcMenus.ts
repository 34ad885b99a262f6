import type { BwcFilters } from './dine-and-dash/shops'

type Field = Exclude<keyof BwcFilters, 'keyword'>
interface Group {
  title?: string
  field: Field
  options: { name: string; value: string | number | null }[]
}
interface Menu {
  key: string
  groups: Group[]
  /** The text of the menu's button. */
  name: (filters: BwcFilters) => string
  /** Whether anything but the default is chosen. */
  isSet: (filters: BwcFilters) => boolean
}

const platforms: Group = {
  field: 'platform',
  options: [
    { name: '全部平台', value: null },
    { name: '美团', value: 1 },
    { name: '淘宝闪购', value: 2 },
  ],
}
const sorts: Group = {
  field: 'sort',
  options: [
    { name: '距离最近', value: 'asc' },
    { name: '高返利', value: null },
  ],
}
const nameOf = ({ options, field }: Group, filters: BwcFilters) => options.find(({ value }) => value === filters[field])?.name ?? ''

/** The filter menus of the dine-and-dash search. */
export const bwcMenus: readonly Menu[] = [
  {
    key: 'platform',
    groups: [platforms],
    name: (filters) => (filters.platform ? nameOf(platforms, filters) : '平台'),
    isSet: ({ platform }) => Boolean(platform),
  },
  { key: 'sort', groups: [sorts], name: (filters) => nameOf(sorts, filters), isSet: ({ sort }) => !sort },
  {
    key: 'filter',
    groups: [
      {
        title: '活动类型',
        field: 'onlyOrder',
        options: [
          { name: '全部', value: null },
          { name: '无需评价', value: 1 },
        ],
      },
      {
        title: '抢购状态',
        field: 'ableJoin',
        options: [
          { name: '全部', value: null },
          { name: '只看可抢', value: 1 },
        ],
      },
    ],
    name: () => '筛选',
    isSet: ({ onlyOrder, ableJoin }) => Boolean(onlyOrder || ableJoin),
  },
]
