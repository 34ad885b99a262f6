import { defineStore } from 'pinia'
import { onScopeDispose, type Ref, ref } from 'vue'
import { bus } from '@/base/bus'
import { settings } from '@/base/settings'
import type { SharePageInfo } from '@/base/sharePresets'
import { buildQuery } from '@/base/urls'
import { genShortUrl, getDomain, getUserRandomCode } from '@/common/service/shortLinks'
import { nav, toast } from '@/router'

/** For the user's code, the site's address and the short link: without one of them there is nothing to share. */
function needed(value: string | null | undefined): string {
  if (value) return value
  toast('暂无链接')
  throw { errMsg: 'vidozaro:empty' }
}

/** Empty while the site has no domain: it is asked for again the next time. */
const siteLink = async (pageId: string, options?: { isQuiet: boolean }): Promise<string> => {
  const { data } = await getDomain({ siteId: settings.siteId }, options)
  const domain = data?.data?.domain
  return domain ? `https://${domain}/${pageId}` : ''
}

/**
 * Links that lead people outside the app to its pages: to their twins on an outside site builder, or to the product's own
 * activity site. They begin with the code of the user who shares them.
 */
export const useVidozaroStore = defineStore('vidozaro', () => {
  /** The addresses of the site's page for app pages, and of the one for activities. */
  const kzLink = ref('')
  const kzActivityLink = ref('')
  /** Who shares. */
  const kzCode = ref('')
  /** The newest link. Links can be built at the same time: use the one that your own call answers with. */
  const kzLinkUrl = ref('')

  const requests = new Map<Ref<string>, Promise<string>>()

  /** A field's value, fetched when it is first needed. Whoever asks meanwhile waits for the same answer. */
  async function known(field: Ref<string>, fetch: () => Promise<string>): Promise<string> {
    if (field.value) return field.value
    const request = requests.get(field) ?? fetch()
    requests.set(field, request)
    // Not so any more when the field was cleared meanwhile.
    const isAwaited = (): boolean => requests.get(field) === request
    try {
      const value = await request
      if (isAwaited()) field.value = value
      return value
    } finally {
      if (isAwaited()) requests.delete(field)
    }
  }

  const getKzLink = () => known(kzLink, () => siteLink(settings.pageId))
  /** Where the user waits for nothing. */
  async function findKzLink(): Promise<string> {
    kzLink.value ||= await siteLink(settings.pageId, { isQuiet: true })
    return kzLink.value
  }
  const getKzActivityLink = () => known(kzActivityLink, () => siteLink(settings.activityPageId))
  const getKzCode = () => known(kzCode, async () => needed((await getUserRandomCode()).data?.randomCode))

  function clearKzCode(): void {
    kzCode.value = ''
    requests.delete(kzCode)
  }
  onScopeDispose(bus.on('session:ended', clearKzCode))

  type Site = () => string | Promise<string>

  async function pageLink(site: Site, page: string | undefined, query: string[], withCode: boolean): Promise<string> {
    const code = withCode ? [`kzCode=${await getKzCode()}`] : []
    return `${needed(await site())}/#${page}?${[...code, ...query].join('&')}`
  }

  function activityPageLink(site: Site, path: string, withCode: boolean): Promise<string> {
    const [page, query = ''] = path.split(/\?(.*)/s)
    const pairs = query.split('&').filter(Boolean)
    const encoded = pairs.map((pair) => {
      const [name = '', value = ''] = pair.split(/=(.*)/s)
      return buildQuery({ [name]: value })
    })
    return pageLink(site, page, encoded, withCode)
  }

  async function shorten(link: Promise<string>): Promise<string> {
    const asker = nav.topKey()
    const url = await link
    // Nobody waits for it any more, and its failure would be told on the next page.
    if (!nav.isOpen(asker)) throw { errMsg: 'left' }
    kzLinkUrl.value = needed((await genShortUrl({ url })).data)
    return kzLinkUrl.value
  }

  /** A short link to a page of the app, for people outside it. Use what your own call answers: the store's may be another page's by then. */
  async function setKzLinkUrl({ pages, ...fields }: SharePageInfo = { pages: '' }, withCode = true): Promise<string> {
    const [page, query = ''] = pages.split(/\?(.*)/s)
    return shorten(pageLink(getKzLink, page, [query, buildQuery(fields)].filter(Boolean), withCode))
  }

  /** A short link to a page under the site's page for activities. */
  const setActivityKzLinkUrl = async (path = '', withCode = true): Promise<string> =>
    shorten(activityPageLink(getKzActivityLink, path, withCode))

  /** A plain link to a page of the product's own activity site. */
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
