import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface ClipboardContract {
  /**
   * Writes a text to the clipboard. An empty text clears the clipboard. If the text still has to be loaded, pass its
   * promise directly in the tap handler: in the browser version, Safari doesn't allow copying later.
   */
  writeClipboard(text: string | Promise<string>): Promise<void>
  /**
   * Resolves with an empty text if the clipboard contains something else. Rejects if the user or the
   * system doesn't allow reading.
   */
  readClipboard(): Promise<string>
  /**
   * On iOS, a number that grows with every change, so that an unchanged pasteboard needn't be read again.
   * Undefined on other systems.
   */
  pasteboardChangeCount(): Promise<number | undefined>
}

const clipboard = lazily<ClipboardContract>(() => (inShell() ? import('./native') : import('./web')))
export const { readClipboard, pasteboardChangeCount } = clipboard

let lastWritten = ''

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => {
  await clipboard.writeClipboard(text)
  lastWritten = await text
}

/** Whether this is the text that the app itself copied last. The app remembers it only while it runs. */
export const isOwnText = (text: string): boolean => text !== '' && text === lastWritten
