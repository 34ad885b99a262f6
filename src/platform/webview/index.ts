import { lazily } from '../lazily'
import { shellHas } from '../shell'

export { frameSandbox } from './frame'

export interface WebviewOptions {
  /** An http(s) address. */
  url: string
  /** On the bar; without one it is blank. */
  title?: string
  /** In place of the app's own, which ends in the word by which web pages know the app. */
  userAgent?: string
  /** Runs in the page after each load. */
  script?: string
  /**
   * Hears what pages of this one site say once they have loaded. They post it to `parent`, which is their own window where no
   * frame holds them.
   */
  talk?: { origin: string; hear(message: unknown): void }
  /** After each load. */
  onLoad?(): void
  /** Once, whoever has closed it: the user, the page or the app. */
  onClose?(): void
}

export interface Webview {
  runScript(code: string): Promise<void>
  close(): Promise<void>
}

export interface WebviewContract {
  /**
   * Shows a web page over the whole app, under a bar of its own with an arrow that closes it, the title and a reload button. The
   * phone has one such view: the next page closes the one before. In the browser a frame stands in, which takes neither scripts nor
   * a user agent.
   */
  openWebview(options: WebviewOptions): Promise<Webview>
}

/** Whether web pages get a view of their own here, which shows them all. Else they need a frame, and some sites forbid frames. */
export const hasWebview = (): boolean => shellHas('InAppBrowser')

export const { openWebview } = lazily<WebviewContract>(() => (hasWebview() ? import('./native') : import('./web')))
