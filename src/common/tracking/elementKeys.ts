import { platformInfo } from '@/base/platforms'

/** An element of the home page that was tapped or seen: an icon, a banner, goods … */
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

/** Additional fields from the caller. */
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
const clipboardResults: Readonly<Record<string, string>> = {
  success: '-转链成功',
  fail: '-转链失败',
  noCommission: '-无佣金',
}

export const ACTION_LABELS = { show: '展示', click: '点击', close: '关闭' }

const textOf = (value: unknown): string => String(value ?? '').trim()
/** Returns the platform's name, or the code if it has none. */
const platformName = (code: unknown): string => platformInfo[String(code)]?.name ?? textOf(code)

/** Returns the key under which operators find a tap or an exposure on the home page. */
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

/** Returns the name that reports use for the page that a tapped element opens. */
export function homeEntryName(module: string, item: HomeElement | null, extra: Extra): string {
  if (module !== 'goods') return textOf(extra.name ?? item?.name ?? item?.title)
  const platform = platformName(extra.platform || item?.allianceType)
  return platform ? `商品详情-${platform}` : '商品详情'
}

/** Returns what an element opens, or an empty text if it doesn't say. */
export function resolveJumpTarget(item: HomeElement | null): string {
  const { data, jumpPath, linkUrl, route, jumpUrl, activityUrl, params } = item ?? {}
  const address = data?.route || jumpPath || linkUrl || route || jumpUrl || activityUrl
  if (address) return address.slice(0, 128)
  const { id } = Object(params)
  return id === undefined || id === null ? '' : `block:${id}`
}

/** Returns the key under which operators find what a user did with a popup. */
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
