import { settings } from '@/base/settings'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import type { Site } from '../webMessages'
import { webPageAt } from '../webPageAddress'

const originsOf = (addresses: string[]): string[] =>
  addresses.flatMap((address) => webPageAt(address)?.origin ?? []).filter((origin) => /^https:/.test(origin))

/** The gateway knows it, which can take long. */
const siteBuilder = (): Promise<string | undefined> =>
  useVidozaroStore()
    .findKzLink()
    .then(
      (link) => originsOf([link])[0],
      () => undefined,
    )

/** The sites whose pages may talk to the app: the service's own, those that operators add, and the site builder's. */
export function trustedOrigins(): readonly Site[] {
  const { h5Url, activityH5Url, staticHost, trustedWebSites } = settings
  const origins = originsOf([h5Url, activityH5Url, staticHost, ...trustedWebSites])
  // There the sample gateway's pages lie.
  if (import.meta.env.DEV) origins.push(webPageAt(location.href)!.origin)
  return [...origins, siteBuilder()]
}
