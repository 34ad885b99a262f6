import { defineStore } from 'pinia'
import { onScopeDispose, type Ref, ref } from 'vue'
import { bus } from '@/base/bus'
import { CancelledError, HandledError } from '@/base/handledError'
import { settings } from '@/base/settings'
import type { SharePageInfo } from '@/base/sharePresets'
import { splitAt } from '@/base/text'
import { buildQuery } from '@/base/urls'
import { genShortUrl, getDomain, getUserRandomCode } from '@/common/service/shortLinks'
import { nav, toast } from '@/router'

/**
 * Returns the value, or shows a toast and throws if it's empty. For the user's code, the site's address and the short
 * link: without one of them, there is nothing to share.
 */
function required(value: string | null | undefined): string {
  if (value) return value
  toast('暂无链接')
  throw new HandledError('There is no link to share')
}

/** Resolves with an empty text if the site has no domain, so that it's requested again the next time. */
const siteLink = async (pageId: string, options?: { isQuiet: boolean }): Promise<string> => {
  const { data } = await getDomain({ siteId: settings.siteId }, options)
  const domain = data?.data?.domain
  return domain ? `https://${domain}/${pageId}` : ''
}

/**
 * Builds links for people who don't have the app. They lead to web versions of the app's pages, which are
 * on an external site builder, or to the product's own activity site. Their query begins with the code of
 * the user who shares them.
 */
export const useVidozaroStore = defineStore('vidozaro', () => {
  /** The URLs of the two entries on the site builder: one for the app's pages, one for activities. */
  const kzLink = ref('')
  const kzActivityLink = ref('')
  /** The code of the signed-in user. Links contain it, so that the user earns from them. */
  const kzCode = ref('')
  /**
   * The link that was built last. Several can be built at the same time, so use the one that
   * your own call resolves with.
   */
  const kzLinkUrl = ref('')

  const requests = new Map<Ref<string>, Promise<string>>()

  /** Resolves with the field's value, which is loaded when it's first needed. Simultaneous calls share one request. */
  async function loadOnce(field: Ref<string>, fetch: () => Promise<string>): Promise<string> {
    if (field.value) return field.value
    const request = requests.get(field) ?? fetch()
    requests.set(field, request)
    // False if the field was cleared while the request was running.
    const isCurrent = (): boolean => requests.get(field) === request
    try {
      const value = await request
      if (isCurrent()) field.value = value
      return value
    } finally {
      if (isCurrent()) requests.delete(field)
    }
  }

  const getKzLink = () => loadOnce(kzLink, () => siteLink(settings.pageId))
  /** Like `getKzLink`, but a failure shows no toast. For calls in the background. */
  async function findKzLink(): Promise<string> {
    kzLink.value ||= await siteLink(settings.pageId, { isQuiet: true })
    return kzLink.value
  }
  const getKzActivityLink = () => loadOnce(kzActivityLink, () => siteLink(settings.activityPageId))
  const getKzCode = () => loadOnce(kzCode, async () => required((await getUserRandomCode()).data?.randomCode))

  function clearKzCode(): void {
    kzCode.value = ''
    requests.delete(kzCode)
  }
  onScopeDispose(bus.on('session:ended', clearKzCode))

  type Site = () => string | Promise<string>

  async function pageLink(site: Site, page: string, query: string[], withCode: boolean): Promise<string> {
    const code = withCode ? [`kzCode=${await getKzCode()}`] : []
    return `${required(await site())}/#${page}?${[...code, ...query].join('&')}`
  }

  function activityPageLink(site: Site, path: string, withCode: boolean): Promise<string> {
    const [page, query = ''] = splitAt(path, '?')
    const pairs = query.split('&').filter(Boolean)
    const encoded = pairs.map((pair) => {
      const [name, value = ''] = splitAt(pair, '=')
      return buildQuery({ [name]: value })
    })
    return pageLink(site, page, encoded, withCode)
  }

  async function shorten(link: Promise<string>): Promise<string> {
    const pageKey = nav.topKey()
    const url = await link
    // Otherwise a failure would show its toast on the next page.
    if (!nav.isOpen(pageKey)) throw new CancelledError('The page that needed the link is closed')
    kzLinkUrl.value = required((await genShortUrl({ url })).data)
    return kzLinkUrl.value
  }

  /**
   * Creates a short link to the web version of an app page, and resolves with it. Despite its name, use this result:
   * `kzLinkUrl` may be another page's link by then.
   */
  async function setKzLinkUrl({ pages, ...fields }: SharePageInfo = { pages: '' }, withCode = true): Promise<string> {
    const [page, query = ''] = splitAt(pages, '?')
    return shorten(pageLink(getKzLink, page, [query, buildQuery(fields)].filter(Boolean), withCode))
  }

  /** Resolves with a short link to an activity's page on the site builder. */
  const setActivityKzLinkUrl = async (path = '', withCode = true): Promise<string> =>
    shorten(activityPageLink(getKzActivityLink, path, withCode))

  /** Resolves with a link to a page of the product's own activity site. It isn't shortened. */
  async function setActivityLinkUrl(path = '', withCode = true): Promise<string> {
    const link = await activityPageLink(() => settings.activityH5Url, path, withCode)
    kzLinkUrl.value = link
    return link
  }

  return {
    kzLink,
    kzActivityLink,
    kzCode,
    kzLinkUrl,
    getKzLink,
    findKzLink,
    getKzActivityLink,
    getKzCode,
    clearKzCode,
    setKzLinkUrl,
    setActivityKzLinkUrl,
    setActivityLinkUrl,
  }
})
