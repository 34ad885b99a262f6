import { isWebAddress } from '@/base/webAddress'

/** There lies what the app stores, and on a phone all files that it has. In development also the sample's pages and pictures. */
export const isOwnSite = ({ host }: URL): boolean => !import.meta.env.DEV && host === location.host

/** The names under which a machine reaches its own servers. */
const ownNames: Readonly<Record<string, string>> = { localhost: '127.0.0.1', '127.0.0.1': 'localhost' }

/**
 * What is loaded for a web page's address; nothing where it is none, or the app's own. The sample's web pages come under the
 * machine's other name: so they are another site's to the browser, as real ones are.
 */
export function webPageAt(address: string): URL | undefined {
  if (!isWebAddress(address)) return
  const page = new URL(address)
  // On a phone the app itself has such a name, but no port.
  const otherName = page.host === location.host && page.port && ownNames[page.hostname]
  if (otherName) page.hostname = otherName
  return isOwnSite(page) ? undefined : page
}
