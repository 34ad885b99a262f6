import { isFilled } from '@/base/isFilled'
import { settings } from '@/base/settings'
import { clipboardExcludePages } from '@/common/clipboard/clipboardExclude'
import { isOn, parseRemoteSetting } from '@/common/settings/remoteSetting'
import { routeOf, rpx } from '@/router'

/**
 * A floating icon over a page, in the form that operators write. Some fields have several names: the first
 * one with a value is used.
 */
export interface FloatIconConfig {
  id?: number | string | null
  pagePath?: string
  pageRoute?: string
  page?: string
  iconUrl?: string
  icon?: string
  iconContent?: string
  /** The icon shows if this is 1 or absent. */
  status?: number | string | null
  /** Position and size: CSS as text, or an object of CSS properties. */
  css?: unknown
  iconCss?: unknown
  styleCss?: unknown
  style?: unknown
  showClose?: number | string
  /** A cross is shown if this is empty. */
  closeIconUrl?: string
  name?: string
  /** A tap opens this jump function. It is given as a whole, or by the single fields that follow. */
  jumpFunction?: unknown
  jump_function?: unknown
  functionId?: number | string
  function_id?: number | string
  functionType?: number | string
  function_type?: number | string
  functionName?: string
  function_name?: string
  /** Without a jump function, a tap opens this jump action. */
  jumpType?: number | string
  type?: number | string
  jumpData?: object
  data?: object
  params?: string | number
  /** Without either, a tap opens this page or link. */
  jumpPath?: string
  linkUrl?: string
  route?: string
  jumpUrl?: string
}

export interface FloatIcon {
  id: string
  /** The page that shows the icon. */
  pageRoute: string
  picture: string
  name: string
  closePicture: string
  hasClose: boolean
  place: Place
  /** Determines what a tap opens. */
  config: FloatIconConfig
}

/** The position and size, as CSS lengths. */
type Place = Partial<Record<'width' | 'height' | 'left' | 'right' | 'top' | 'bottom', string>>

/**
 * Returns undefined for a percentage and for anything else that isn't a length, because the value comes from outside
 * and is put into a style.
 */
function lengthOf(value: unknown): string | undefined {
  const [, number, unit] = /^(-?(?:\d+\.?\d*|\.\d+))(rpx|px)?$/.exec(String(value ?? '').trim()) ?? []
  if (!number) return undefined
  return unit === 'rpx' ? rpx(Number(number)) : `${number}px`
}

function cssFields(css: unknown): Record<string, unknown> {
  if (typeof css !== 'string') return Object(css)
  const fields = css.split(';').map((field) => field.split(':').map((part) => part.trim()))
  return Object.fromEntries(fields)
}

function placeOf(css: unknown): Place {
  const { width, height, left, right, top, bottom } = cssFields(css)
  return {
    width: lengthOf(width),
    height: lengthOf(height),
    left: lengthOf(left),
    right: lengthOf(right),
    top: lengthOf(top),
    bottom: lengthOf(bottom),
  }
}

/**
 * Returns the address of a copy that is 200 px wide. Only the service's own picture host has such copies; other
 * addresses stay as they are.
 */
export function smallPicture(url: string): string {
  const { hostname } = new URL(settings.imageHost)
  const isOwn = URL.canParse(url) && new URL(url).hostname.endsWith(hostname)
  if (!isOwn || url.includes('x-oss-process=')) return url
  return `${url}${url.includes('?') ? '&' : '?'}x-oss-process=image/resize,w_200`
}

/** Returns the first value that isn't empty. Operators leave unused fields empty, but 0 is a value. */
export const firstFilled = <T>(...values: T[]): T | undefined => values.find(isFilled)

/**
 * Returns the icons that are switched on. `data` comes from the response: a list, or an object with a
 * list in `list` or `icons`.
 */
export function parseFloatIconConfig(data: unknown): FloatIcon[] {
  const setting = parseRemoteSetting<unknown>(data, null, { hasStatus: true, key: 'app.public.icon.config' })
  const { list, icons } = Object(setting)
  const configs = [setting, list, icons].find(Array.isArray) ?? []
  return configs
    .map((entry, position): FloatIcon => {
      const config: FloatIconConfig = Object(entry)
      const pageRoute = routeOf(String(firstFilled(config.pagePath, config.pageRoute, config.page) ?? ''))
      const picture = String(firstFilled(config.iconUrl, config.icon, config.iconContent) ?? '')
      return {
        id: isFilled(config.id) ? String(config.id) : `${pageRoute}_${position}`,
        pageRoute,
        picture: picture && smallPicture(picture),
        name: String(config.name ?? ''),
        closePicture: String(config.closeIconUrl ?? '').trim(),
        hasClose: isOn(config.showClose),
        place: placeOf(firstFilled(config.css, config.iconCss, config.styleCss, config.style)),
        config,
      }
    })
    .filter(
      ({ pageRoute, picture, config: { status } }) =>
        pageRoute && picture && (!isFilled(status) || Number(status) === 1),
    )
}

/** Returns the icons of a page. Those without a configured height are stacked above each other. */
export function filterFloatIconsForRoute(icons: readonly FloatIcon[], route: string): FloatIcon[] {
  if (clipboardExcludePages.some((page) => page === route)) return []
  return icons
    .filter(({ pageRoute }) => pageRoute === route)
    .map((icon, position) => {
      const { top, bottom } = icon.place
      return top || bottom ? icon : { ...icon, place: { ...icon.place, bottom: rpx(280 + 136 * position) } }
    })
}

/**
 * Returns the icon's style and keeps it inside the page: if `right` or `bottom` is too large, it
 * stays at the opposite edge.
 */
export function floatIconStyle({
  width = rpx(112),
  height = rpx(112),
  left,
  right = rpx(24),
  top,
  bottom = rpx(280),
}: Place): Place {
  return {
    width,
    height,
    ...(left ? { left } : { right: `min(${right}, 100% - ${width})` }),
    ...(top ? { top } : { bottom: `min(${bottom}, 100% - ${height})` }),
  }
}
