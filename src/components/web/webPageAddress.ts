import { isWebAddress } from '@/base/webAddress'

/**
 * Whether the URL is on the app's own site. Web pages mustn't be loaded from there, because they could read the app's
 * storage, and on a phone all of its files. Always false in development, because the sample gateway's pages and
 * pictures are on the same server.
 */
export const isOwnSite = ({ host }: URL): boolean => !import.meta.env.DEV && host === location.host

/** The two names under which a computer reaches its own servers, each with the other one. */
const loopbackNames: Readonly<Record<string, string>> = { localhost: '127.0.0.1', '127.0.0.1': 'localhost' }

/**
 * Returns the URL to load for the address of a web page. Undefined if it isn't a web address, or is on the app's own
 * site. The sample gateway's web pages are loaded under the computer's other name, so that they are on another site for
 * the browser, like real ones.
 */
export function webPageAt(address: string): URL | undefined {
  if (!isWebAddress(address)) return
  const page = new URL(address)
  // On a phone, the app itself has such a name, but without a port.
  const otherName = page.host === location.host && page.port && loopbackNames[page.hostname]
  if (otherName) page.hostname = otherName
  return isOwnSite(page) ? undefined : page
}
