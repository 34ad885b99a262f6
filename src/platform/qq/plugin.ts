import { registerPlugin } from '@capacitor/core'

export interface QqShare {
  title: string
  summary: string
  /** If absent, only a text is shared. */
  href?: string
}

/** Not implemented in the native shells yet: it has to wrap the QQ SDK. */
export interface QqPlugin {
  /** Opens QQ with a web page or a text. Rejects if that fails or the user cancels. */
  share(options: QqShare): Promise<void>
}

export const Qq = registerPlugin<QqPlugin>('Qq', { web: () => import('./web') })
