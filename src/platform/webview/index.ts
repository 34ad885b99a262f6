import { lazily } from '../lazily'
import { shellHas } from '../shell'

export { frameSandbox } from './frame'

export interface WebviewOptions {
  /** An http(s) URL. */
  url: string
  /** The title in the bar. Without one the bar is blank. */
  title?: string
  /** Replaces the app's own user agent, which ends with the word by which web pages recognise the app. */
  userAgent?: string
  /** A script that runs in the page after each load. */
  script?: string
  /**
   * `onMessage` receives the messages that pages of this `origin` send after they have loaded. They post them to
   * `parent`, which is their own window if they aren't in a frame.
   */
  messages?: { origin: string; onMessage(message: unknown): void }
  /** Called after each load. */
  onLoad?(): void
  /** Called once when the page is closed by the user, the page itself or the app. */
  onClose?(): void
}

export interface Webview {
  runScript(code: string): Promise<void>
  close(): Promise<void>
}

export interface WebviewContract {
  /**
   * Shows a web page over the whole app, below a bar with an arrow that closes it, the title and a reload button. The
   * phone has only one such view, so opening a page closes the previous one. In a browser a frame is used instead,
   * which supports neither scripts nor a user agent.
   */
  openWebview(options: WebviewOptions): Promise<Webview>
}

/**
 * Whether web pages open in a native view here, which can show all of them. Otherwise they need a frame,
 * which some sites forbid.
 */
export const hasWebview = (): boolean => shellHas('InAppBrowser')

export const { openWebview } = lazily<WebviewContract>(() => (hasWebview() ? import('./native') : import('./web')))
