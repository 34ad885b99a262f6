export type LinkPlatform = 'TAOBAO' | 'PDD' | 'JD' | 'TB_LIVE' | 'TB_ACTIVITY'

/** The forms of a platform's links, by what the user calls them: the codes that the gateway knows them by. */
export interface LinkForms {
  platform: LinkPlatform
  label: string
  /** In which order the request carries the chosen codes. */
  slot: number
  tabs: { name: string; forms: Record<string, number> }[]
}

/** As the page lists them. Of each the first tab and its first form stand until the user chooses. */
export const linkForms: readonly LinkForms[] = [
  {
    platform: 'TAOBAO',
    label: '淘　宝：',
    slot: 0,
    tabs: [
      { name: '日常商品', forms: { 淘口令: 1, 淘宝短链: 2, 淘金币频道: 20, 中间页短链: 3 } },
      { name: '百亿补贴', forms: { 淘口令: 4, 淘宝短链: 5, 中间页短链: 6 } },
    ],
  },
  {
    platform: 'PDD',
    label: '拼多多：',
    slot: 2,
    tabs: [
      { name: '普通商品', forms: { 普通链接: 13, 小程序链接: 14 } },
      { name: '超红二合一', forms: { 普通链接: 15, 小程序链接: 16 } },
    ],
  },
  { platform: 'JD', label: '京　东：', slot: 1, tabs: [{ name: '', forms: { H5短链接: 11, 京口令: 12 } }] },
  { platform: 'TB_LIVE', label: '淘宝直播：', slot: 4, tabs: [{ name: '', forms: { 淘口令: 17, 淘宝短链: 18, 中间页短链: 19 } }] },
  { platform: 'TB_ACTIVITY', label: '会　场：', slot: 3, tabs: [{ name: '', forms: { 淘口令: 7, 淘宝短链: 8 } }] },
]

export interface LinkChoice {
  tab: number
  form: string
  /** None until the user has chosen: then the gateway decides. */
  code?: number
}
export type LinkChoices = Record<LinkPlatform, LinkChoice>

const firstForm = ({ tabs }: LinkForms, tab: number): string => Object.keys(tabs[tab]!.forms)[0]!

export const noChoices = (): LinkChoices =>
  Object.fromEntries(linkForms.map((row) => [row.platform, { tab: 0, form: firstForm(row, 0) }])) as LinkChoices

/** Another tab keeps the form, where it has it. */
export function chooseForm(row: LinkForms, { tab, form }: { tab: number; form: string }): LinkChoice {
  const { forms } = row.tabs[tab]!
  const chosen = form in forms ? form : firstForm(row, tab)
  return { tab, form: chosen, code: forms[chosen] }
}

export const chosenCodes = (choices: LinkChoices): number[] =>
  [...linkForms].sort((one, other) => one.slot - other.slot).flatMap(({ platform }) => choices[platform].code ?? [])
