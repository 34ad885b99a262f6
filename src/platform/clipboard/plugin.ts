import { registerPlugin } from '@capacitor/core'

/** Implemented in native/, for iOS alone. */
export interface PasteboardPlugin {
  /** The general pasteboard's change count. Reading it must not read the content, which iOS would report to the user. */
  getChangeCount(): Promise<{ count: number }>
}

export const Pasteboard = registerPlugin<PasteboardPlugin>('Pasteboard')
