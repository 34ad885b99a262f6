import { Clipboard } from '@capacitor/clipboard'
import { promiseTimeout } from '@vueuse/core'
import { shellSystem } from '../shell'
import type { ClipboardContract } from '.'
import { Pasteboard } from './plugin'

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => Clipboard.write({ string: await text })

export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  const isIos = shellSystem() === 'ios'
  // The plugin would have iOS ask the user for a copied picture, and bring the whole of it.
  if (isIos && !(await Pasteboard.hasText()).value) return ''
  for (let looks = isIos ? 1 : 6; ; looks--) {
    try {
      const { value, type } = await Clipboard.read()
      return type.startsWith('text/') ? value : ''
    } catch (error) {
      // The plugin's answer to an empty clipboard.
      if (!(error as Error).message.startsWith('There is no data')) throw error
      if (looks === 1) return ''
      // Android shows an empty one until the app has the input focus, a moment after it has come to the foreground.
      await promiseTimeout(100)
    }
  }
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  shellSystem() === 'ios' ? (await Pasteboard.getChangeCount()).count : undefined
