import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface ClipboardContract {
  /**
   * The empty text empties the clipboard. The system shows no notice of its own where that can be helped. A text that still has to be
   * asked for is given as its promise, in the tap itself: Safari on a web host copies nothing that is given later.
   */
  writeClipboard(text: string | Promise<string>): Promise<void>
  /** The empty text for anything that isn't text. Fails when the user or the system doesn't allow it. */
  readClipboard(): Promise<string>
  /** On iOS: grows with every change, so that an unchanged pasteboard needn't be read again. Undefined elsewhere. */
  pasteboardChangeCount(): Promise<number | undefined>
}

const clipboard = lazily<ClipboardContract>(() => (inShell() ? import('./native') : import('./web')))
export const { readClipboard, pasteboardChangeCount } = clipboard

let written = ''

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => {
  await clipboard.writeClipboard(text)
  written = await text
}

/** Whether it is what the app itself has copied last. That is kept in memory alone. */
export const isOwnText = (text: string): boolean => text !== '' && text === written
