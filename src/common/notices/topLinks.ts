import { cachedSetting } from '@/common/settings/remoteSetting'

/** A button in the notice. `openLink(url, text)` opens its target. */
export interface TopLink {
  text: string
  url: string
}

/** A notice by the operators at the top of a page, with links. */
export interface TopLinkConfig {
  show: boolean
  /** May contain markup. */
  content: string
  title: string
  Link: TopLink[]
  type: unknown[]
}

const text = (value: unknown) => String(value ?? '')

function normalizeTopLink(entry: unknown): TopLink[] {
  const { text: label, url } = Object(entry)
  const address = text(url).trim()
  return address ? [{ text: text(label), url: address }] : []
}

async function read(key: string): Promise<TopLinkConfig> {
  const { show, content, title, Link, type } = await cachedSetting<Partial<Record<keyof TopLinkConfig, unknown>>>(
    key,
    {},
  )
  return {
    show: Boolean(show),
    content: text(content),
    title: text(title),
    Link: Array.isArray(Link) ? Link.flatMap(normalizeTopLink) : [],
    type: Array.isArray(type) ? type : [],
  }
}

/**
 * Loads the notice for the page that shares several goods at once. Never rejects: without a setting `show` is false.
 */
export const loadTopLinkConfig = () => read('app.settings.goods.top.list.link')
/** Loads the notice for the template centre. */
export const loadMidPageTopLinkConfig = () => read('app.settings.mid.page.top.link')
