import { registerPlugin } from '@capacitor/core'

export interface QqShare {
  title: string
  summary: string
  /** Absent: a text alone. */
  href?: string
}

/** To be implemented by the native shell over the QQ SDK. */
export interface QqPlugin {
  /** Opens QQ with a web page or a text. Rejects when it can't be opened or the user gives up. */
  share(options: QqShare): Promise<void>
}

export const Qq = registerPlugin<QqPlugin>('Qq', { web: () => import('./web') })
