import { registerPlugin } from '@capacitor/core'

/**
 * Implemented in native/, only for iOS. No function here may read the content, because iOS would notify the user of it
 * or ask them for permission.
 */
export interface PasteboardPlugin {
  /** Resolves with the number of changes to the general pasteboard. */
  getChangeCount(): Promise<{ count: number }>
  /** Also true for a link. */
  hasText(): Promise<{ value: boolean }>
}

export const Pasteboard = registerPlugin<PasteboardPlugin>('Pasteboard')
