import { App } from '@capacitor/app'
import { Clipboard } from '@capacitor/clipboard'
import { promiseTimeout } from '@vueuse/core'
import { shellSystem } from '../shell'
import type { ClipboardContract } from '.'
import { Pasteboard } from './plugin'

export const writeClipboard: ClipboardContract['writeClipboard'] = async (text) =>
  Clipboard.write({ string: await text })

/** Resolves with undefined if the clipboard seems to be empty. */
async function tryToRead(): Promise<string | undefined> {
  const isIos = shellSystem() === 'ios'
  // While the app isn't active, iOS may deny access to a text as if the user had refused.
  if (isIos && !(await App.getState()).isActive) return undefined
  // If the user has copied a picture, the plugin would make iOS ask them for permission, and load the whole picture.
  if (isIos && !(await Pasteboard.hasText()).value) return undefined
  try {
    const { value, type } = await Clipboard.read()
    return type.startsWith('text/') ? value : ''
  } catch (error) {
    // The plugin throws this error for an empty clipboard. On iOS it means that the user has refused, and another
    // attempt would ask them again.
    if (isIos || !(error as Error).message.startsWith('There is no data')) throw error
    return undefined
  }
}

/**
 * Tries several times: Android returns an empty clipboard until the app has the input focus, shortly after it has come
 * to the foreground. iOS may do the same until the app is active.
 */
export const readClipboard: ClipboardContract['readClipboard'] = async () => {
  let text = await tryToRead()
  for (let attempts = 1; text === undefined && attempts < 6; attempts++) {
    await promiseTimeout(100)
    text = await tryToRead()
  }
  return text ?? ''
}

export const pasteboardChangeCount: ClipboardContract['pasteboardChangeCount'] = async () =>
  shellSystem() === 'ios' ? (await Pasteboard.getChangeCount()).count : undefined
