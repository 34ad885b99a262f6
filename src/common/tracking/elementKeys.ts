import { platformInfo } from '@/base/platforms'

/** What was tapped or seen on the home page: an icon, a banner, goods … */
export interface HomeElement {
  id?: string | number | null
  name?: string | null
  title?: string | null
  code?: string | number | null
  type?: string | number | null
  allianceType?: string | null
  data?: { route?: string } | null
  jumpPath?: string
  linkUrl?: string
  route?: string
  jumpUrl?: string
  activityUrl?: string | null
  params?: unknown
}

/** What the caller adds of its own. */
export interface Extra {
  name?: string | null
  title?: string | null
  platform?: string | null
  [field: string]: unknown
}

const HOME_ELEMENT_LABELS: Readonly<Record<string, string>> = {
  roz: '金刚区',
  square: '豆腐块',
  tofu: '豆腐块',
  focus: '焦点图',
  bubbleNav: '气泡导航',
  hotMore: '热销好货',
  header: '首页头部',
  platformTab: '频道Tab',
  goods: '商品',
  topBanner: '顶部Banner',
  capsuleBanner: '胶囊Banner',
}

export const POPUP_LABELS = {
  ad: '广告弹窗',
  box: '宫格弹窗',
  linkJump: '转链过渡弹窗',
  goodsPopup: '转链口令弹窗',
  clipboard: '剪贴板弹窗',
}
const clipboardResults: Readonly<Record<string, string>> = { success: '-转链成功', fail: '-转链失败', noCommission: '-无佣金' }

export const ACTION_LABELS = { show: '展示', click: '点击', close: '关闭' }

const textOf = (value: unknown): string => String(value ?? '').trim()
/** The code itself where the platform has no name. */
const platformName = (code: unknown): string => platformInfo[String(code)]?.name ?? textOf(code)

/** Under this key the operators find a tap or an exposure on the home page. */
export function buildElementKey(module: string, item: HomeElement | null, extra: Extra): string {
  const label = HOME_ELEMENT_LABELS[module] ?? module
  const name = textOf(extra.name ?? item?.name ?? item?.title)
  const frame = `帧${(Number(extra.index) || 0) + 1}`
  switch (module) {
    case 'topBanner':
    case 'capsuleBanner':
      return `${label}:${name || frame}`
    case 'focus':
      if (extra.pos === 'left') return `${label}左轮播:${name || frame}`
      return name ? `${label}右:${name}` : `${label}右`
    case 'hotMore':
      return name || label
  }
  const detail = module === 'goods' ? platformName(extra.platform) : name || textOf(item?.code ?? item?.id)
  return detail ? `${label}-${detail}` : label
}

/** What the page is called that a tapped element leads to. */
export function homeEntryName(module: string, item: HomeElement | null, extra: Extra): string {
  if (module !== 'goods') return textOf(extra.name ?? item?.name ?? item?.title)
  const platform = platformName(extra.platform || item?.allianceType)
  return platform ? `商品详情-${platform}` : '商品详情'
}

/** Where an element leads, as far as it says so. */
export function resolveJumpTarget(item: HomeElement | null): string {
  const { data, jumpPath, linkUrl, route, jumpUrl, activityUrl, params } = item ?? {}
  const address = data?.route || jumpPath || linkUrl || route || jumpUrl || activityUrl
  if (address) return address.slice(0, 128)
  const { id } = Object(params)
  return id === undefined || id === null ? '' : `block:${id}`
}

/** Under this key they find what was done with a popup. */
export function popupElementKey(
  popupType: keyof typeof POPUP_LABELS,
  id: string | number,
  action: keyof typeof ACTION_LABELS,
  extra: Extra,
) {
  const label = POPUP_LABELS[popupType]
  const done = ACTION_LABELS[action]
  if (popupType === 'clipboard') return `${label}${clipboardResults[id] ?? ''}-${done}`
  const name = textOf(extra.name ?? extra.title) || platformName(extra.platform) || String(id)
  return `${label}:${name}-${done}`
}
