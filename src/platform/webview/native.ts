import { BackgroundColor, InAppBrowser } from '@capgo/inappbrowser'
import type { Webview, WebviewOptions } from '.'

interface Shown extends WebviewOptions {
  /** What the page says comes with it. */
  word: string
}

/** The plugin has one view, and its events name none. */
let shown: Shown | undefined

const newWord = (): string => crypto.getRandomValues(new Uint32Array(4)).join('-')

const run = (code: string): Promise<void> => InAppBrowser.executeScript({ code })

/**
 * The plugin hears every frame of a page and names no sender, so that an advertisement could speak for the site. This script
 * passes on what the page says to its own window, with a word that only the script knows. It also runs on sites that the page has
 * led on to, and calls nothing before it has compared the site: they could have put functions of their own in the place of all others.
 */
const passOn = (origin: string, word: string): string => `(() => {
  if (location.origin !== ${JSON.stringify(origin)}) return
  addEventListener('message', ({ source, data }) => {
    if (source === window) window.mobileApp.postMessage({ detail: { word: ${JSON.stringify(word)}, message: data } })
  })
})()`

async function loaded(): Promise<void> {
  const view = shown
  if (!view) return
  view.onLoad?.()
  if (view.talk) {
    // A new one each time: a page that is reported twice has two listeners, of which one counts.
    view.word = newWord()
    await run(passOn(view.talk.origin, view.word))
  }
  if (view.script) await run(view.script)
}

function closed(view = shown): void {
  if (!view || view !== shown) return
  shown = undefined
  view.onClose?.()
}

let listening: Promise<unknown> | undefined
const listen = () =>
  Promise.all([
    InAppBrowser.addListener('browserPageLoaded', () => void loaded().catch(() => {})),
    // Also after Android's back press, which the plugin keeps from the app, and after its own `close`.
    InAppBrowser.addListener('closeEvent', () => closed()),
    InAppBrowser.addListener('messageFromWebview', ({ detail }) => {
      if (shown && detail?.word === shown.word) shown.talk?.hear(detail.message)
    }),
  ])

let last: Promise<unknown> = Promise.resolve()
/** A view that is still opening can't be closed: the plugin doesn't know it yet. */
function inTurn<Result>(step: () => Promise<Result>): Promise<Result> {
  const result = last.then(step)
  last = result.catch(() => {})
  return result
}

async function close(view = shown): Promise<void> {
  if (!view || view !== shown) return
  await InAppBrowser.close({ isAnimated: false })
  closed(view)
}

async function open(options: WebviewOptions): Promise<Webview> {
  listening ??= listen()
  await listening
  await close()
  const view: Shown = { ...options, word: newWord() }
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
      // Android's back press first leads back through the page's own history.
      activeNativeNavigationForWebview: true,
      // iOS can't close a view that is still moving in.
      isAnimated: false,
    })
  } catch (error) {
    if (shown === view) shown = undefined
    throw error
  }
  return {
    async runScript(code) {
      if (shown !== view) throw new Error('The web page is closed')
      await run(code)
    },
    close: () => inTurn(() => close(view)),
  }
}

export const openWebview = (options: WebviewOptions): Promise<Webview> => inTurn(() => open(options))
