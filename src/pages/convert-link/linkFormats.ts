export type LinkPlatform = 'TAOBAO' | 'PDD' | 'JD' | 'TB_LIVE' | 'TB_ACTIVITY'

/**
 * The formats that one platform's links can have. `formats` maps the label that the user sees to the gateway's code.
 */
export interface LinkFormats {
  platform: LinkPlatform
  label: string
  /** The position of this platform's code in the request. */
  position: number
  tabs: { name: string; formats: Record<string, number> }[]
}

/** The rows of the page, in their order. By default, the first tab and its first format are selected. */
export const linkFormats: readonly LinkFormats[] = [
  {
    platform: 'TAOBAO',
    label: '淘　宝：',
    position: 0,
    tabs: [
      { name: '日常商品', formats: { 淘口令: 1, 淘宝短链: 2, 淘金币频道: 20, 中间页短链: 3 } },
      { name: '百亿补贴', formats: { 淘口令: 4, 淘宝短链: 5, 中间页短链: 6 } },
    ],
  },
  {
    platform: 'PDD',
    label: '拼多多：',
    position: 2,
    tabs: [
      { name: '普通商品', formats: { 普通链接: 13, 小程序链接: 14 } },
      { name: '超红二合一', formats: { 普通链接: 15, 小程序链接: 16 } },
    ],
  },
  { platform: 'JD', label: '京　东：', position: 1, tabs: [{ name: '', formats: { H5短链接: 11, 京口令: 12 } }] },
  {
    platform: 'TB_LIVE',
    label: '淘宝直播：',
    position: 4,
    tabs: [{ name: '', formats: { 淘口令: 17, 淘宝短链: 18, 中间页短链: 19 } }],
  },
  {
    platform: 'TB_ACTIVITY',
    label: '会　场：',
    position: 3,
    tabs: [{ name: '', formats: { 淘口令: 7, 淘宝短链: 8 } }],
  },
]

export interface LinkChoice {
  tab: number
  format: string
  /** Undefined until the user has chosen a format. Until then the gateway decides. */
  code?: number
}
export type LinkChoices = Record<LinkPlatform, LinkChoice>

const firstFormat = ({ tabs }: LinkFormats, tab: number): string => Object.keys(tabs[tab]!.formats)[0]!

export const defaultChoices = (): LinkChoices =>
  Object.fromEntries(linkFormats.map((row) => [row.platform, { tab: 0, format: firstFormat(row, 0) }])) as LinkChoices

/**
 * Keeps the format when the user switches to a tab that has it, too. Otherwise selects the first format of that tab.
 */
export function chooseFormat(row: LinkFormats, { tab, format }: { tab: number; format: string }): LinkChoice {
  const { formats } = row.tabs[tab]!
  const chosen = format in formats ? format : firstFormat(row, tab)
  return { tab, format: chosen, code: formats[chosen] }
}

export const chosenCodes = (choices: LinkChoices): number[] =>
  [...linkFormats]
    .sort((one, other) => one.position - other.position)
    .flatMap(({ platform }) => choices[platform].code ?? [])
