import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { nav, usePage } from '@/router'

/** The frame in which a host shows a web page. */
export interface WebContent {
  contentWindow(): Window | null | undefined
  closeContent(): void
  /** The web page has said something that counts: so it shows. */
  heard(): void
}

export interface WebConnection {
  /** Tells the web page something. */
  post(message: object): Promise<void>
  closeContent(): void
  /** Closes the page that holds the web page, a moment later. */
  leaveSoon(): void
}

/** A site's origin. One that has still to be asked for is a promise, which never fails. */
export type Site = string | Promise<string | undefined>

/** What a kind of web page and the app say to each other. */
export interface WebProtocol {
  /** The sites that are heard and answered. No other one is, also when the web page has led on to it. */
  origins(): readonly Site[]
  /** Carries out what the web page asks for; `origin` is its site. */
  handle(request: Readonly<Record<string, unknown>>, web: WebConnection, origin: string): unknown
}

/** Those that are known answer at once. */
export const isListed = async (origin: string, sites: readonly Site[]): Promise<boolean> =>
  sites.includes(origin) || (await Promise.all(sites)).includes(origin)

/** Closes the page that holds a web page. */
export function useLeave(): () => void {
  const page = usePage()
  // After a reload the page can be all there is.
  return () => void (nav.pages()[0]?.key === page.key ? nav.userBack() : page.close())
}

export function useWebMessages({ contentWindow, closeContent, heard }: WebContent, { origins, handle }: WebProtocol): WebConnection {
  const { start: leaveSoon } = useTimeoutFn(useLeave(), 20, { immediate: false })

  const web: WebConnection = {
    async post(message) {
      // What stores hold can't be posted as it is.
      const plain = JSON.parse(JSON.stringify(message))
      // The browser delivers only what is meant for the site that it shows.
      const send = (origin: string | undefined) => origin && contentWindow()?.postMessage(plain, origin)
      await Promise.all(origins().map(async (site) => send(await site)))
    },
    closeContent,
    leaveSoon,
  }

  useEventListener(window, 'message', async ({ source, origin, data }: MessageEvent) => {
    if (!source || source !== contentWindow() || !(await isListed(origin, origins()))) return
    heard()
    const request = Object([data].flat()[0])
    try {
      await handle(request, web, origin)
    } catch (error) {
      // The user has heard of what concerns him.
      console.debug('网页的请求没有完成:', request.apiType, error)
    }
  })
  return web
}
