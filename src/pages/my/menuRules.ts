import type { JumpAction } from '@/base/jumpAction'
import { settings } from '@/base/settings'
import type { BannerItem } from '@/common/service/banners'
import { readRemoteSetting } from '@/common/settings/remoteSetting'

// While operators have `myFlag` switched on, the menus hide some entries, and others get another link or name.
const myFlagHiddenMenuNames = ['升级中心', '定制邀请码', '商学院', '团队平移']
const myFlagMenuLinks = new Map([
  ['推广守则', settings.promotionRulesUrl],
  ['商务合作', settings.cooperationUrl],
  ['企业介绍', settings.companyUrl],
])
const myFlagMenuRenames: Readonly<Record<string, string>> = { '/pages/my/team/index': '我的好友' }

const isGiftMoneyMenuItem = ({ name, data }: BannerItem): boolean =>
  Boolean(name?.includes('礼金') || data?.route?.includes('pages/platform/lj'))

/**
 * Whether to show the gift money entries. They only show in region 37, which is the menu 会员活动, and only while
 * operators have them switched on. Resolves with `before` if the setting can't be loaded.
 */
export const loadGiftMoneyMenuSwitch = async (region: number, before = false): Promise<boolean> =>
  region === 37 &&
  (await readRemoteSetting<{ show?: unknown }>('app.my.index.config', {}, { ifLost: { show: before } })).show === true

/** Replaces the web address in a route that opens a web page. The other parameters stay exactly as they are. */
function replaceRouteUrlParam(route: string, address: string): string {
  const queryStart = route.indexOf('?') + 1
  if (!queryStart) return route
  const parameters = route.slice(queryStart).split('&')
  const replaced = parameters.map((parameter) =>
    parameter.startsWith('url=') ? `url=${encodeURIComponent(address)}` : parameter,
  )
  return route.slice(0, queryStart) + replaced.join('&')
}

function withLink(data: NonNullable<JumpAction['data']>, address: string): JumpAction['data'] {
  const changed = { ...data }
  if (data.url) changed.url = address
  if (data.route) changed.route = replaceRouteUrlParam(data.route, address)
  return changed
}

function applyMyFlag(item: BannerItem): BannerItem {
  const { data } = item
  const name = item.name ?? ''
  const address = myFlagMenuLinks.get(name)
  const path = data?.route?.trim().replace(/^\/?/, '/').replace(/\?.*/s, '') ?? ''
  return { ...item, name: myFlagMenuRenames[path] ?? name, data: address && data ? withLink(data, address) : data }
}

export function shownMenus(items: readonly BannerItem[], { myFlag = false, giftMoneyVisible = false }): BannerItem[] {
  const shown = items.filter((item) => giftMoneyVisible || !isGiftMoneyMenuItem(item))
  if (!myFlag) return shown
  return shown.filter(({ name }) => !myFlagHiddenMenuNames.includes(name ?? '')).map(applyMyFlag)
}

/** Whether a tap on the entry shows the mentor's WeChat ID instead of following its link. */
export const isMentorMenuItem = ({ name, data }: BannerItem): boolean =>
  Boolean(name?.includes('导师微信') || data?.action === 'copy')
