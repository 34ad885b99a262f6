import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { ClipboardContract } from '.'

/** The old way: the only one on plain http, where a phone opens the development server. */
const copySelection = (text: string): boolean => {
  const field = document.createElement('textarea')
  field.value = text
  field.style.cssText = 'position:fixed;opacity:0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => {
  if (standIns.clipboardFails) throw new Error('The clipboard refuses')
  if (standIns.clipboard !== null) standIns.clipboard = text
  else if (navigator.clipboard) await navigator.clipboard.writeText(text)
  else if (!copySelection(text)) throw new Unavailable('The clipboard')
}

export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  if (standIns.clipboardFails) throw new Error('The clipboard refuses')
  if (standIns.clipboard !== null) return standIns.clipboard
  if (!navigator.clipboard) throw new Unavailable('Reading the clipboard')
  return navigator.clipboard.readText()
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  standIns.system === 'ios' ? standIns.pasteboardCount : undefined
