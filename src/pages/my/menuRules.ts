import type { JumpAction } from '@/base/jumpAction'
import { settings } from '@/base/settings'
import type { BannerItem } from '@/common/service/banners'
import { readRemoteSetting } from '@/common/settings/remoteSetting'

// What the menus leave out, and where they lead instead, while the operators' myFlag is on.
const myFlagHiddenMenuNames = ['升级中心', '定制邀请码', '商学院', '团队平移']
const myFlagMenuLinks: Readonly<Record<string, string>> = {
  推广守则: settings.promotionRulesUrl,
  商务合作: settings.cooperationUrl,
  企业介绍: settings.companyUrl,
}
const myFlagMenuRenames: Readonly<Record<string, string>> = { '/pages/my/team/index': '我的好友' }

const isGiftMoneyMenuItem = ({ name, data }: BannerItem): boolean =>
  Boolean(name?.includes('礼金') || data?.route?.includes('pages/platform/lj'))

/** Gift money shows in this region alone, and only while operators have it switched on: `before`, where they can't be asked. */
export const loadGiftMoneyMenuSwitch = async (region: number, before = false): Promise<boolean> =>
  region === 37 && (await readRemoteSetting<{ show?: unknown }>('app.my.index.config', {}, { ifLost: { show: before } })).show === true

/** Puts another web page into a route that opens one. The other parameters stay as they were written. */
function replaceRouteUrlParam(route: string, address: string): string {
  const [path = '', ...query] = route.split('?')
  const parameters = query.join('?').split('&')
  const replaced = parameters.map((parameter) => (parameter.startsWith('url=') ? `url=${encodeURIComponent(address)}` : parameter))
  return query.length ? `${path}?${replaced.join('&')}` : route
}

function withLink(data: NonNullable<JumpAction['data']>, address: string): JumpAction['data'] {
  const { url, route } = data
  return { ...data, ...(url && { url: address }), ...(route && { route: replaceRouteUrlParam(route, address) }) }
}

function softened(item: BannerItem): BannerItem {
  const { data } = item
  const name = item.name ?? ''
  const address = Object.hasOwn(myFlagMenuLinks, name) && myFlagMenuLinks[name]
  const path = data?.route?.trim().replace(/^\/?/, '/').replace(/\?.*/s, '') ?? ''
  return { ...item, name: myFlagMenuRenames[path] ?? name, data: address && data ? withLink(data, address) : data }
}

export function shownMenus(items: readonly BannerItem[], { myFlag = false, giftMoneyVisible = false }): BannerItem[] {
  const shown = items.filter((item) => giftMoneyVisible || !isGiftMoneyMenuItem(item))
  if (!myFlag) return shown
  return shown.filter(({ name }) => !myFlagHiddenMenuNames.includes(name ?? '')).map(softened)
}

/** Asks for the mentor's WeChat, in place of a jump. */
export const isMentorMenuItem = ({ name, data }: BannerItem): boolean => Boolean(name?.includes('导师微信') || data?.action === 'copy')

/** How many stand in a row: the region's first entry says so. */
export function columnsOf(items: readonly BannerItem[], otherwise: number): number {
  const columns = Math.floor(Number(items[0]?.speed))
  return columns >= 1 && Number.isFinite(columns) ? columns : otherwise
}
