import { reactive, ref, shallowRef } from 'vue'
import { trackLatestRequest } from './trackLatestRequest'

/**
 * Loads data that depends on something the user can change, such as a report's period:
 * `const report = useAsyncData(async () => (await getReport(period.value)).data ?? {})`. Call `report.load()` first and after each change.
 * `report.data` is the data, or undefined until it has loaded. Responses to earlier requests are ignored.
 */
export function useAsyncData<Data>(read: () => Promise<Data>) {
  const data = shallowRef<Data>()
  const hasFailed = ref(false)
  const requests = trackLatestRequest()

  /** Removes data that is no longer valid, and ignores the response to a running request. */
  function forget(): void {
    requests.cancel()
    data.value = undefined
  }

  /** Never rejects, but sets `hasFailed`. With `keep`, the current data stays until the new data has loaded. */
  async function load({ keep = false } = {}): Promise<void> {
    const isLatest = requests.start()
    if (!keep) data.value = undefined
    hasFailed.value = false
    try {
      const found = await read()
      if (isLatest()) data.value = found
    } catch {
      // The request client has already shown a toast.
      if (isLatest()) hasFailed.value = true
    }
  }
  return reactive({ data, hasFailed, load, forget })
}
