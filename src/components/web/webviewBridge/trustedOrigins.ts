import { settings } from '@/base/settings'
import { useVidozaroStore } from '@/store/modules/vidozaro'

const originsOf = (addresses: string[]): string[] =>
  addresses.flatMap((address) => (URL.canParse(address) ? [new URL(address).origin] : [])).filter((origin) => /^https:/.test(origin))

/** The sites whose pages may talk to the app: the service's own, the site builder's and those that operators add. */
export async function trustedOrigins(): Promise<string[]> {
  const siteBuilder = await useVidozaroStore()
    .getKzLink()
    .catch(() => '')
  const { h5Url, activityH5Url, staticHost, trustedWebSites } = settings
  const origins = originsOf([h5Url, activityH5Url, staticHost, siteBuilder, ...trustedWebSites])
  // There the sample gateway's pages lie.
  if (import.meta.env.DEV) origins.push(location.origin)
  return [...new Set(origins)]
}
