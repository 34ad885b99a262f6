import { getCurrentScope, reactive, ref, shallowRef } from 'vue'
import { HandledError } from '@/base/handledError'
import { trackLatestRequest } from './trackLatestRequest'

/**
 * Loads what a page shows: `const mall = useAsyncData(async () => (await getMallConfig()).data ?? {})`. Call
 * `mall.load()` once, or `onShow(mall.reload)` if the data may have changed when the user returns. docs/pages.md has
 * the template that belongs to it.
 *
 * Responses to earlier requests are ignored. `load` and `reload` never reject: they set `hasFailed`.
 */
export function useAsyncData<Data>(read: () => Promise<Data>) {
  /** Undefined until it has loaded. */
  const data = shallowRef<Data>()
  const isLoading = ref(false)
  const hasFailed = ref(false)
  const requests = trackLatestRequest()
  const scope = getCurrentScope()

  /** Loads the same data again. What is on screen stays until the new data has loaded, and also if that fails. */
  async function reload(): Promise<void> {
    // After the page has closed, the toast of a failure would appear on the user's next page, or
    // even for the next user.
    if (scope && !scope.active) return
    const isLatest = requests.start()
    isLoading.value = true
    hasFailed.value = false
    try {
      const found = await read()
      if (isLatest()) data.value = found
    } catch (reason) {
      // The request client has already shown a toast for a failed request.
      if (!(reason instanceof HandledError)) console.error(reason)
      if (isLatest()) hasFailed.value = true
    }
    if (isLatest()) isLoading.value = false
  }

  /** Removes data that is no longer valid, and ignores the response to a running request. */
  function forget(): void {
    requests.cancel()
    data.value = undefined
    isLoading.value = false
    hasFailed.value = false
  }

  /** Loads other data, for example after the user has chosen another period. The current data is removed at once. */
  function load(): Promise<void> {
    forget()
    return reload()
  }

  return reactive({ data, isLoading, hasFailed, load, reload, forget })
}
export type AsyncData<Data> = ReturnType<typeof useAsyncData<Data>>
