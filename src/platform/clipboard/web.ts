import { standIns } from '../standIns'
import type { ClipboardContract } from '.'

/** The old way: the only one on plain http, where a phone opens the development server. */
const copySelection = (text: string): boolean => {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true // No keyboard comes up.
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
  else if (!copySelection(await text)) throw new DOMException('Only a tap copies', 'NotAllowedError')
}

/**
 * The browser's own clipboard belongs to whoever sits before it, and holds what he copied for other work: it gets what he
 * copies here. What the app reads and empties by itself is a stand-in.
 */
export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => {
  if (standIns.clipboardFails) throw new Error('The clipboard refuses')
  if (text && import.meta.env.MODE !== 'test') await copyInBrowser(text)
  standIns.clipboard = await text
}

export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  if (standIns.clipboardFails) throw new Error('The clipboard refuses')
  return standIns.clipboard
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  standIns.system === 'ios' ? standIns.pasteboardCount : undefined
