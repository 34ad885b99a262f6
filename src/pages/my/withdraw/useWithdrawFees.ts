import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { toDecimal } from '@/base/numbers'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { calculateTaxAndServiceFee, type WithdrawFeePreview, type WithdrawFeeRequest } from './withdrawRequests'

const pause = 500

/**
 * Loads the fees of a withdrawal half a second after the user has stopped typing. `fees` always belongs to the current
 * `request`: it is an empty object without an amount, and undefined while the fees are unknown.
 */
export function useWithdrawFees(request: () => WithdrawFeeRequest | undefined) {
  const fees = shallowRef<WithdrawFeePreview | undefined>({})
  const previewing = ref(false)
  const requests = trackLatestRequest()
  let timer: ReturnType<typeof setTimeout> | undefined
  let currentLoad: Promise<void> | undefined

  async function preview(current: WithdrawFeeRequest): Promise<void> {
    const isLatest = requests.start()
    previewing.value = true
    try {
      const { data } = await calculateTaxAndServiceFee(current)
      // Without the amount that arrives, there is nothing that the user could confirm.
      if (isLatest()) fees.value = toDecimal(data?.arrivedAmount) ? data : undefined
    } finally {
      if (isLatest()) {
        previewing.value = false
        currentLoad = undefined
      }
    }
  }

  /** Loads the fees immediately if they aren't known yet. Rejects if that fails. */
  async function previewWithdrawFees(): Promise<WithdrawFeePreview | undefined> {
    clearTimeout(timer)
    const current = request()
    if (current && !fees.value) {
      currentLoad ??= preview(current)
      await currentLoad
    }
    return fees.value
  }

  /** Discards the known fees and any running request, and loads the fees again after a pause. */
  function resetFees(): void {
    requests.cancel()
    clearTimeout(timer)
    currentLoad = undefined
    previewing.value = false
    fees.value = request() ? undefined : {}
    // A failed request has already shown its toast.
    if (!fees.value) timer = setTimeout(() => previewWithdrawFees().catch(() => {}), pause)
  }
  const text = computed(() => JSON.stringify(request()))
  watch(text, resetFees, { flush: 'sync' })
  onScopeDispose(() => clearTimeout(timer))

  return { fees, previewing, previewWithdrawFees, resetFees }
}
