export type LinkPlatform = 'TAOBAO' | 'PDD' | 'JD' | 'TB_LIVE' | 'TB_ACTIVITY'

/** The forms that one platform's links can have. `forms` maps the label that the user sees to the gateway's code. */
export interface LinkForms {
  platform: LinkPlatform
  label: string
  /** The position of this platform's code in the request. */
  position: number
  tabs: { name: string; forms: Record<string, number> }[]
}

/** The rows of the page, in their order. By default, the first tab and its first form are selected. */
export const linkForms: readonly LinkForms[] = [
  {
    platform: 'TAOBAO',
    label: '淘　宝：',
    position: 0,
    tabs: [
      { name: '日常商品', forms: { 淘口令: 1, 淘宝短链: 2, 淘金币频道: 20, 中间页短链: 3 } },
      { name: '百亿补贴', forms: { 淘口令: 4, 淘宝短链: 5, 中间页短链: 6 } },
    ],
  },
  {
    platform: 'PDD',
    label: '拼多多：',
    position: 2,
    tabs: [
      { name: '普通商品', forms: { 普通链接: 13, 小程序链接: 14 } },
      { name: '超红二合一', forms: { 普通链接: 15, 小程序链接: 16 } },
    ],
  },
  { platform: 'JD', label: '京　东：', position: 1, tabs: [{ name: '', forms: { H5短链接: 11, 京口令: 12 } }] },
  { platform: 'TB_LIVE', label: '淘宝直播：', position: 4, tabs: [{ name: '', forms: { 淘口令: 17, 淘宝短链: 18, 中间页短链: 19 } }] },
  { platform: 'TB_ACTIVITY', label: '会　场：', position: 3, tabs: [{ name: '', forms: { 淘口令: 7, 淘宝短链: 8 } }] },
]

export interface LinkChoice {
  tab: number
  form: string
  /** Undefined until the user has chosen a form. Until then the gateway decides. */
  code?: number
}
export type LinkChoices = Record<LinkPlatform, LinkChoice>

const firstForm = ({ tabs }: LinkForms, tab: number): string => Object.keys(tabs[tab]!.forms)[0]!

export const defaultChoices = (): LinkChoices =>
  Object.fromEntries(linkForms.map((row) => [row.platform, { tab: 0, form: firstForm(row, 0) }])) as LinkChoices

/** Keeps the form when the user switches to a tab that has it, too. Otherwise selects the first form of that tab. */
export function chooseForm(row: LinkForms, { tab, form }: { tab: number; form: string }): LinkChoice {
  const { forms } = row.tabs[tab]!
  const chosen = form in forms ? form : firstForm(row, tab)
  return { tab, form: chosen, code: forms[chosen] }
}

export const chosenCodes = (choices: LinkChoices): number[] =>
  [...linkForms].sort((one, other) => one.position - other.position).flatMap(({ platform }) => choices[platform].code ?? [])
