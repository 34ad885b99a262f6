import { registerPlugin } from '@capacitor/core'

/** Implemented in native/, for iOS alone. Nothing here may read the content: iOS would report it to the user, or ask him. */
export interface PasteboardPlugin {
  /** The general pasteboard's change count. */
  getChangeCount(): Promise<{ count: number }>
  /** A link counts, too. */
  hasText(): Promise<{ value: boolean }>
}

export const Pasteboard = registerPlugin<PasteboardPlugin>('Pasteboard')
