import { settings } from '@/base/settings'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import type { Site } from '../webMessages'
import { webPageAt } from '../webPageAddress'

const originsOf = (addresses: string[]): string[] =>
  addresses.flatMap((address) => webPageAt(address)?.origin ?? []).filter((origin) => /^https:/.test(origin))

/** Requests the origin of the site builder's pages from the gateway, which can take long. */
const siteBuilder = (): Promise<string | undefined> =>
  useVidozaroStore()
    .findKzLink()
    .then(
      (link) => originsOf([link])[0],
      () => undefined,
    )

/**
 * The sites whose pages may exchange messages with the app: the service's own, those in
 * `trustedWebSites`, and the site builder's.
 */
export function trustedOrigins(): readonly Site[] {
  const { h5Url, activityH5Url, staticHost, trustedWebSites } = settings
  const origins = originsOf([h5Url, activityH5Url, staticHost, ...trustedWebSites])
  // In development, the sample gateway's web pages are on the app's own server, and loaded from the origin
  // that `webPageAt` returns.
  if (import.meta.env.DEV) origins.push(webPageAt(location.href)!.origin)
  return [...origins, siteBuilder()]
}
