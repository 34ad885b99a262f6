import { standIns } from '../standIns'
import type { ClipboardContract } from '.'

/**
 * Copies with the old `execCommand`, the only way that works on plain http. Phones open the
 * development server over http.
 */
const copySelection = (text: string): boolean => {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true // Keeps the keyboard closed.
  field.style.cssText = 'position:fixed;opacity:0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

async function copyInBrowser(text: string | Promise<string>): Promise<void> {
  if (typeof text !== 'string' && navigator.clipboard?.write) {
    const file = text.then((found) => new Blob([found], { type: 'text/plain' }))
    await navigator.clipboard.write([new ClipboardItem({ 'text/plain': file })])
  } else if (navigator.clipboard) await navigator.clipboard.writeText(await text)
  else if (!copySelection(await text))
    throw new DOMException('Copying only works in response to a tap', 'NotAllowedError')
}

/**
 * The browser's real clipboard may contain text that the user needs for other work. It only receives what they copy in
 * the app. What the app reads or clears by itself is a simulated clipboard.
 */
export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => {
  if (standIns.clipboardFails) throw new Error('Access to the clipboard was refused')
  if (text && import.meta.env.MODE !== 'test') await copyInBrowser(text)
  standIns.clipboard = await text
}

export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  if (standIns.clipboardFails) throw new Error('Access to the clipboard was refused')
  return standIns.clipboard
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  standIns.system === 'ios' ? standIns.pasteboardCount : undefined
