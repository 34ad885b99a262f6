import { BackgroundColor, InAppBrowser } from '@capgo/inappbrowser'
import type { Webview, WebviewOptions } from '.'

interface Shown extends WebviewOptions {
  /** A secret that the page's messages have to contain. */
  secret: string
}

/** The open view. The plugin has only one, and its events don't name it. */
let shown: Shown | undefined

const newSecret = (): string => crypto.getRandomValues(new Uint32Array(4)).join('-')

const execute = (code: string): Promise<void> => InAppBrowser.executeScript({ code })

/**
 * Returns a script that forwards the messages that a page posts to its own window. The plugin receives messages from
 * every frame of a page without their sender, so an advertisement could pretend to be the site. That is why the script
 * adds a secret that only it knows. The script also runs on other sites that the page has led to. Those could have
 * replaced any function, so it calls none before it has compared the origin.
 */
const forwardingScript = (origin: string, secret: string): string => `(() => {
  if (location.origin !== ${JSON.stringify(origin)}) return
  addEventListener('message', ({ source, data }) => {
    if (source === window) window.mobileApp.postMessage({ detail: { secret: ${JSON.stringify(secret)}, message: data } })
  })
})()`

async function handleLoad(): Promise<void> {
  const view = shown
  if (!view) return
  view.onLoad?.()
  if (view.messages) {
    // A new secret each time: a page that is reported as loaded twice has two listeners, and
    // only one of them may count.
    view.secret = newSecret()
    await execute(forwardingScript(view.messages.origin, view.secret))
  }
  if (view.script) await execute(view.script)
}

function handleClose(view = shown): void {
  if (!view || view !== shown) return
  shown = undefined
  view.onClose?.()
}

let listenersAdded: Promise<unknown> | undefined
const addListeners = () =>
  Promise.all([
    InAppBrowser.addListener('browserPageLoaded', () => void handleLoad().catch(() => {})),
    // Also sent after `close`, and after a back press on Android, which the plugin doesn't pass on to the app.
    InAppBrowser.addListener('closeEvent', () => handleClose()),
    InAppBrowser.addListener('messageFromWebview', ({ detail }) => {
      if (shown && detail?.secret === shown.secret) shown.messages?.onMessage(detail.message)
    }),
  ])

let last: Promise<unknown> = Promise.resolve()
/**
 * Runs one step after the other. A view that is still opening can't be closed, because the plugin doesn't know it yet.
 */
function enqueue<Result>(step: () => Promise<Result>): Promise<Result> {
  const result = last.then(step)
  last = result.catch(() => {})
  return result
}

async function close(view = shown): Promise<void> {
  if (!view || view !== shown) return
  await InAppBrowser.close({ isAnimated: false })
  handleClose(view)
}

async function open(options: WebviewOptions): Promise<Webview> {
  listenersAdded ??= addListeners()
  await listenersAdded
  await close()
  const view: Shown = { ...options, secret: newSecret() }
  shown = view
  const { url, title = '', userAgent = navigator.userAgent } = options
  try {
    await InAppBrowser.openWebView({
      url,
      title,
      visibleTitle: title !== '',
      headers: { 'User-Agent': userAgent },
      showArrow: true,
      showReloadButton: true,
      toolbarColor: '#ffffff',
      backgroundColor: BackgroundColor.WHITE,
      enabledSafeBottomMargin: true,
      // On Android, a back press first goes back in the page's own history.
      activeNativeNavigationForWebview: true,
      // iOS can't close a view during its opening animation.
      isAnimated: false,
    })
  } catch (error) {
    if (shown === view) shown = undefined
    throw error
  }
  return {
    async runScript(code) {
      if (shown !== view) throw new Error('The web page is closed')
      await execute(code)
    },
    close: () => enqueue(() => close(view)),
  }
}

export const openWebview = (options: WebviewOptions): Promise<Webview> => enqueue(() => open(options))
