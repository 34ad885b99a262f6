import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { latest } from '@/common/latest'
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
      if (isLatest()) fees.value = data ?? undefined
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

  const text = computed(() => JSON.stringify(question()))
  watch(
    text,
    () => {
      // An answer to the former question no longer counts.
      ask()
      clearTimeout(timer)
      underWay = undefined
      previewing.value = false
      fees.value = question() ? undefined : {}
      // What fails has shown its toast.
      if (!fees.value) timer = setTimeout(() => previewWithdrawFees().catch(() => {}), pause)
    },
    { flush: 'sync' },
  )
  onScopeDispose(() => clearTimeout(timer))

  return { fees, previewing, previewWithdrawFees }
}
