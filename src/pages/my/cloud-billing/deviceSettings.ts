import { promiseTimeout } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { CancelledError, HandledError } from '@/base/handledError'
import { createRequestQueue } from '@/common/requests/createRequestQueue'
import { type AsyncData, useAsyncData } from '@/common/requests/useAsyncData'
import { showLoading, toast } from '@/router'

/**
 * Runs changes of the device's settings one after another. A change continues after the user has gone back from it:
 * `await deviceChanges.ended()` waits until it is done.
 */
export const deviceChanges = createRequestQueue()

/** Calls `renew` when another device may have become the current one, because the data on the page is then outdated. */
export const onDeviceSwitched = (renew: () => unknown) => onScopeDispose(bus.on('cloud-device:switched', renew))

/**
 * Loads what a page shows of the current device: `const settings = useDeviceSettings(read)`, then `settings.load()`,
 * unless `SettingsPage` shows them. Waits for changes that are still being saved, and loads again when another device
 * becomes the current one. Set `isForm` if the page has input that the user saves later.
 */
export function useDeviceSettings<Data>(read: () => Promise<Data>, { isForm = false } = {}) {
  const settings: AsyncData<Data> = useAsyncData(async () => {
    const ended = deviceChanges.ended()
    // A change can take up to a minute. After 8 seconds, the page loads what is stored so far, and loads again when the
    // change is done. A form always waits, because the second load would discard what the user has typed.
    if (isForm) {
      await ended
    } else {
      const hasEnded = await Promise.race([ended.then(() => true), promiseTimeout(8000)])
      if (!hasEnded) ended.then(settings.reload, () => {})
    }
    return read()
  })
  onDeviceSwitched(settings.load)
  return settings
}

/**
 * Saves a change of the device's settings. Resolves with true if that worked before the user went back.
 *
 * `reload` updates what the page shows, and must not reject. It also runs after an error, because the change may have
 * been saved although its response was lost.
 *
 * If `send` replaces a whole list, it has to load the stored list first, because the one on screen may be outdated. It
 * must not use `useDeviceSettings` for that, which waits until `send` is done.
 */
export async function saveChange(
  send: () => Promise<unknown>,
  { text = '正在保存', done = '更新成功', reload }: { text?: string; done?: string; reload?: () => unknown } = {},
): Promise<boolean> {
  // With 'stays', the back press doesn't close a sheet, so the user's input isn't lost.
  const loading = showLoading(text, { back: 'stays' })
  const sent = deviceChanges.add(async () => {
    if (loading.left) throw new CancelledError('The user has gone back before the change was sent')
    return send()
  })
  const runReload = () => reload?.()
  const reloaded = sent.then(runReload, runReload)
  try {
    await loading.until(sent)
    // Otherwise the user could open a form that still has the old values, and overwrite the change with them.
    await loading.until(reloaded)
    if (done) toast(done)
    return true
  } catch (reason) {
    if (!(reason instanceof HandledError)) throw reason
    return false
  } finally {
    loading.hide()
  }
}
