import { App } from '@capacitor/app'
import { Clipboard } from '@capacitor/clipboard'
import { promiseTimeout } from '@vueuse/core'
import { shellSystem } from '../shell'
import type { ClipboardContract } from '.'
import { Pasteboard } from './plugin'

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) => Clipboard.write({ string: await text })

/** Nothing where the clipboard seems empty. */
async function look(): Promise<string | undefined> {
  const isIos = shellSystem() === 'ios'
  // To an app that isn't active iOS may deny a text as if the user had refused.
  if (isIos && !(await App.getState()).isActive) return undefined
  // The plugin would have iOS ask the user for a copied picture, and bring the whole of it.
  if (isIos && !(await Pasteboard.hasText()).value) return undefined
  try {
    const { value, type } = await Clipboard.read()
    return type.startsWith('text/') ? value : ''
  } catch (error) {
    // The plugin's answer to an empty clipboard. On iOS the user has refused, and another look would ask him again.
    if (isIos || !(error as Error).message.startsWith('There is no data')) throw error
    return undefined
  }
}

/**
 * Android shows an empty clipboard until the app has the input focus, a moment after it has come to the foreground. iOS may do so until
 * the app is active.
 */
export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  let text = await look()
  for (let looks = 1; text === undefined && looks < 6; looks++) {
    await promiseTimeout(100)
    text = await look()
  }
  return text ?? ''
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  shellSystem() === 'ios' ? (await Pasteboard.getChangeCount()).count : undefined
