import { platformInfo } from '@/base/platforms'
import { CUSTOM, tracker } from './tracker'

const platformName = (code: unknown): string | undefined => platformInfo[String(code)]?.name

/** What was tapped or seen on the home page. */
interface HomeElement {
  id?: string | number
  name?: string
  title?: string
  code?: string | number
  type?: string | number
  allianceType?: string
}

export function trackHomeElement(
  event: string,
  module: string,
  item?: HomeElement | null,
  extra: { platform?: string; [field: string]: unknown } = {},
): void {
  const { id, code, type, allianceType } = item ?? {}
  tracker.record(event, module, { module, name: item?.name || item?.title || '', id, code, jumpType: type, ...extra })
  if (module !== 'goods') return
  const platform = extra.platform || allianceType
  tracker.markPageAlias('pages/goods/detail', platform ? `商品详情-${platformName(platform) ?? platform}` : '商品详情')
}

const seenBanners = new WeakSet<object>()
/** A banner has come into sight: each is told once. */
export function trackHomeBannerExposure(module: string, item: HomeElement, extra?: { [field: string]: unknown }): void {
  if (seenBanners.has(item)) return
  seenBanners.add(item)
  trackHomeElement('banner_exposure', module, item, extra)
}

const actions = { show: '展示', click: '点击', close: '关闭' }
const clipboardResults: Record<string, string> = { success: '-转链成功', fail: '-转链失败', noCommission: '-无佣金' }

const popupLabels = {
  ad: (name: string) => `广告弹窗:${name}`,
  box: (name: string) => `宫格弹窗:${name}`,
  linkJump: (name: string) => `转链过渡弹窗:${name}`,
  goodsPopup: (name: string) => `转链口令弹窗:${name}`,
  clipboard: (_: string, id: string) => `剪贴板弹窗${clipboardResults[id] ?? ''}`,
}

export function trackPopupEvent(
  popupType: keyof typeof popupLabels,
  id: string | number,
  action: keyof typeof actions,
  extra: { name?: string; title?: string; platform?: string; [field: string]: unknown } = {},
): void {
  const name = extra.name || extra.title || platformName(extra.platform) || String(id)
  const label = popupLabels[popupType](name, String(id))
  tracker.record(CUSTOM, `${label}-${actions[action]}`, { popupType, id, action, ...extra })
}
