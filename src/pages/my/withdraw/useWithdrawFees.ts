import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { toDecimal } from '@/base/numbers'
import { latest } from '@/common/answers/latest'
import { calculateTaxAndServiceFee, type WithdrawFeePreview, type WithdrawFeeQuestion } from './withdrawal'

const pause = 500

/**
 * What a withdrawal costs, asked for half a second after the user has stopped typing. The figures are those of the question as it
 * stands now, or none: `fees` is empty without an amount, and undefined while its costs aren't known.
 */
export function useWithdrawFees(question: () => WithdrawFeeQuestion | undefined) {
  const fees = shallowRef<WithdrawFeePreview | undefined>({})
  const previewing = ref(false)
  const ask = latest()
  let timer: ReturnType<typeof setTimeout> | undefined
  let underWay: Promise<void> | undefined

  async function preview(asked: WithdrawFeeQuestion): Promise<void> {
    const isLatest = ask()
    previewing.value = true
    try {
      const { data } = await calculateTaxAndServiceFee(asked)
      // Without what arrives there is nothing to agree to.
      if (isLatest()) fees.value = toDecimal(data?.arrivedAmount) ? data : undefined
    } finally {
      if (isLatest()) {
        previewing.value = false
        underWay = undefined
      }
    }
  }

  /** Asks at once where the costs aren't known yet. Rejects when they can't be had. */
  async function previewWithdrawFees(): Promise<WithdrawFeePreview | undefined> {
    clearTimeout(timer)
    const asked = question()
    if (asked && !fees.value) {
      underWay ??= preview(asked)
      await underWay
    }
    return fees.value
  }

  /** What is known no longer holds, nor does an answer that is on its way. */
  function previewAnew(): void {
    ask()
    clearTimeout(timer)
    underWay = undefined
    previewing.value = false
    fees.value = question() ? undefined : {}
    // What fails has shown its toast.
    if (!fees.value) timer = setTimeout(() => previewWithdrawFees().catch(() => {}), pause)
  }
  const text = computed(() => JSON.stringify(question()))
  watch(text, previewAnew, { flush: 'sync' })
  onScopeDispose(() => clearTimeout(timer))

  return { fees, previewing, previewWithdrawFees, previewAnew }
}
