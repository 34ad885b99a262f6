import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { nav, usePage } from '@/router'

/** The frame in which `WebHost` shows a web page. */
export interface WebContent {
  contentWindow(): Window | null | undefined
  closeContent(): void
  /** Called when the web page has sent a message from a listed site, which proves that it isn't blank. */
  onMessage(): void
}

export interface WebConnection {
  /** Sends a message to the web page. */
  post(message: object): Promise<void>
  closeContent(): void
  /** Closes the app's page that contains the web page, after a short delay. */
  leaveSoon(): void
}

/** The origin of a site. It is a promise if it has to be requested first. The promise must not reject. */
export type Site = string | Promise<string | undefined>

/** The messages that one kind of web page exchanges with the app. */
export interface WebProtocol {
  /**
   * The sites that messages are accepted from and sent to. All others are ignored, even if the web
   * page has led the user there.
   */
  origins(): readonly Site[]
  /** Handles a request of the web page. `origin` is the site that it comes from. */
  handle(request: Readonly<Record<string, unknown>>, web: WebConnection, origin: string): unknown
}

/** Doesn't wait for the promises in the list if the origin is one of the known ones. */
export const isListed = async (origin: string, sites: readonly Site[]): Promise<boolean> =>
  sites.includes(origin) || (await Promise.all(sites)).includes(origin)

/** Returns a function that closes the app's page that contains the web page. */
export function useClosePage(): () => void {
  const page = usePage()
  return () => {
    const isLowestPage = nav.pages()[0]?.key === page.key
    // After a reload, this may be the only open page. It can't be closed then, but `userBack` leads to the home page.
    if (isLowestPage) void nav.userBack()
    else void page.close()
  }
}

export function useWebMessages(
  { contentWindow, closeContent, onMessage }: WebContent,
  { origins, handle }: WebProtocol,
): WebConnection {
  const { start: leaveSoon } = useTimeoutFn(useClosePage(), 20, { immediate: false })

  const web: WebConnection = {
    async post(message) {
      // `postMessage` can't copy the reactive objects of stores.
      const plain = JSON.parse(JSON.stringify(message))
      // The message is sent for each listed site. The browser delivers it only if that site is the one in the frame.
      async function sendTo(site: Site) {
        const origin = await site
        if (origin) contentWindow()?.postMessage(plain, origin)
      }
      await Promise.all(origins().map(sendTo))
    },
    closeContent,
    leaveSoon,
  }

  useEventListener(window, 'message', async ({ source, origin, data }: MessageEvent) => {
    if (!source || source !== contentWindow() || !(await isListed(origin, origins()))) return
    onMessage()
    const request = Object(Array.isArray(data) ? data[0] : data)
    try {
      await handle(request, web, origin)
    } catch (error) {
      // Errors that concern the user have already been shown.
      console.debug('网页的请求没有完成:', request.apiType, error)
    }
  })
  return web
}
