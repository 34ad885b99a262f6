import { settings } from '@/base/settings'
import { clipboardExcludePages } from '@/common/clipboard/clipboardExclude'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'
import { routeOf, rpx } from '@/router'

/** A small picture that operators pin over a page, as they write it. Where several names are listed, the first one present wins. */
export interface FloatIconConfig {
  id?: number | string | null
  pagePath?: string
  pageRoute?: string
  page?: string
  iconUrl?: string
  icon?: string
  iconContent?: string
  /** Absent or 1: it shows. */
  status?: number | string | null
  /** Where it lies and how large it is: CSS, as text or as a record. */
  css?: unknown
  iconCss?: unknown
  styleCss?: unknown
  style?: unknown
  showClose?: number | string
  /** Empty: a cross. */
  closeIconUrl?: string
  name?: string
  /** What a tap does: a jump function, whole or field by field … */
  jumpFunction?: unknown
  jump_function?: unknown
  functionId?: number | string
  function_id?: number | string
  functionType?: number | string
  function_type?: number | string
  functionName?: string
  function_name?: string
  /** … or a jump of its own … */
  jumpType?: number | string
  type?: number | string
  jumpData?: object
  data?: object
  params?: string | number
  /** … or a page. */
  jumpPath?: string
  linkUrl?: string
  route?: string
  jumpUrl?: string
}

export interface FloatIcon {
  id: string
  /** The page that shows it. */
  pageRoute: string
  picture: string
  name: string
  closePicture: string
  hasClose: boolean
  place: Place
  /** For the tap. */
  config: FloatIconConfig
}

/** CSS lengths. */
type Place = Partial<Record<'width' | 'height' | 'left' | 'right' | 'top' | 'bottom', string>>

/** Nothing for a percentage, nor for anything else that isn't a length: this comes from outside and ends in a style. */
function lengthOf(value: unknown): string | undefined {
  const [, number, unit] = /^(-?(?:\d+\.?\d*|\.\d+))(rpx|px)?$/.exec(String(value ?? '').trim()) ?? []
  if (!number) return undefined
  return unit === 'rpx' ? rpx(Number(number)) : `${number}px`
}

const cssFields = (css: unknown): Record<string, unknown> =>
  typeof css === 'string' ? Object.fromEntries(css.split(';').map((piece) => piece.split(':').map((part) => part.trim()))) : Object(css)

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

/** The service's own picture host sends a copy that is 200 px wide. */
export function smallPicture(url: string): string {
  const { hostname } = new URL(settings.imageHost)
  const isOwn = URL.canParse(url) && new URL(url).hostname.endsWith(hostname)
  if (!isOwn || url.includes('x-oss-process=')) return url
  return `${url}${url.includes('?') ? '&' : '?'}x-oss-process=image/resize,w_200`
}

const isGiven = (value: unknown): boolean => value !== undefined && value !== null && value !== ''
/** Operators leave fields empty that they don't use; 0 says something. */
export const firstGiven = <T>(...values: T[]): T | undefined => values.find(isGiven)

/** Those that are on, from the reply's data: a list, or a record that holds one. */
export function parseFloatIconConfig(data: unknown): FloatIcon[] {
  const setting = parseRemoteSetting<unknown>(data, null, { hasStatus: true, key: 'app.public.icon.config' })
  const { list, icons } = Object(setting)
  const configs = [setting, list, icons].find(Array.isArray) ?? []
  return configs
    .map((entry, position): FloatIcon => {
      const config: FloatIconConfig = Object(entry)
      const pageRoute = routeOf(String(firstGiven(config.pagePath, config.pageRoute, config.page) ?? ''))
      const picture = String(firstGiven(config.iconUrl, config.icon, config.iconContent) ?? '')
      return {
        id: isGiven(config.id) ? String(config.id) : `${pageRoute}_${position}`,
        pageRoute,
        picture: picture && smallPicture(picture),
        name: String(config.name ?? ''),
        closePicture: String(config.closeIconUrl ?? '').trim(),
        hasClose: Number(config.showClose) === 1,
        place: placeOf(firstGiven(config.css, config.iconCss, config.styleCss, config.style)),
        config,
      }
    })
    .filter(({ pageRoute, picture, config: { status } }) => pageRoute && picture && (!isGiven(status) || Number(status) === 1))
}

/** A page's icons. One above the other, where operators don't say how high each lies. */
export function filterFloatIconsForRoute(icons: readonly FloatIcon[], route: string): FloatIcon[] {
  if (clipboardExcludePages.some((page) => page === route)) return []
  return icons
    .filter(({ pageRoute }) => pageRoute === route)
    .map((icon, position) => {
      const { top, bottom } = icon.place
      return top || bottom ? icon : { ...icon, place: { ...icon.place, bottom: rpx(280 + 136 * position) } }
    })
}

/** Within the page's window. Too far from the right or from below, it stays at the other edge. */
export function floatIconStyle({ width = rpx(112), height = rpx(112), left, right = rpx(24), top, bottom = rpx(280) }: Place): Place {
  return {
    width,
    height,
    ...(left ? { left } : { right: `min(${right}, 100% - ${width})` }),
    ...(top ? { top } : { bottom: `min(${bottom}, 100% - ${height})` }),
  }
}
