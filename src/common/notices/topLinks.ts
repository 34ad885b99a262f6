import { keptSetting } from '@/common/settings/remoteSetting'

/** A button of the notice; `openLink(url, text)` opens it. */
export interface TopLink {
  text: string
  url: string
}

/** A notice of the operators with links, over a page. */
export interface TopLinkConfig {
  show: boolean
  /** May hold markup. */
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
  const { show, content, title, Link, type } = await keptSetting<Partial<Record<keyof TopLinkConfig, unknown>>>(key, {})
  return {
    show: Boolean(show),
    content: text(content),
    title: text(title),
    Link: Array.isArray(Link) ? Link.flatMap(normalizeTopLink) : [],
    type: Array.isArray(type) ? type : [],
  }
}

/** Of the page that shares several goods at once. Never fails: without one nothing shows. */
export const loadTopLinkConfig = () => read('app.settings.goods.top.list.link')
/** Of the template centre. */
export const loadMidPageTopLinkConfig = () => read('app.settings.mid.page.top.link')
