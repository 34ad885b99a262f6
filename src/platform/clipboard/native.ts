import { Clipboard } from '@capacitor/clipboard'
import { shellSystem } from '../shell'
import type { ClipboardContract } from '.'
import { Pasteboard } from './plugin'

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => Clipboard.write({ string: await text })

export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  // The plugin would have iOS ask the user for a copied picture, and bring the whole of it.
  if (shellSystem() === 'ios' && !(await Pasteboard.hasText()).value) return ''
  const { value, type } = await Clipboard.read().catch((error: Error) => {
    // The plugin's answer to an empty clipboard.
    if (error.message.startsWith('There is no data')) return { value: '', type: 'text/plain' }
    throw error
  })
  return type.startsWith('text/') ? value : ''
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  shellSystem() === 'ios' ? (await Pasteboard.getChangeCount()).count : undefined
