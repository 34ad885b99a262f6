import { getCurrentScope, onScopeDispose, type Ref, ref } from 'vue'

/**
 * Counts down to a moment. `left` is the remaining time in ms, which is also correct after the phone has slept. `onEnd`
 * is called when a running countdown ends, but not if the moment has already passed: callers that then request the next
 * moment would do so in an endless loop. If the gateway sends its own time, count to `Date.now() + end - serverTime`.
 */
export function useCountdown(onEnd?: () => void): {
  left: Readonly<Ref<number>>
  countTo(moment: number): void
  stop(): void
} {
  const left = ref(0)
  let end = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const scope = getCurrentScope()

  const measure = () => {
    left.value = Math.max(end - Date.now(), 0)
  }
  /** Updates `left` at the next whole second, so that no second is skipped. */
  function wait() {
    timer = setTimeout(
      () => {
        measure()
        if (left.value) wait()
        else onEnd?.()
      },
      left.value % 1000 || 1000,
    )
  }
  const stop = () => clearTimeout(timer)

  function countTo(moment: number) {
    stop()
    end = moment || 0
    measure()
    // The response that contains the moment may arrive after the page has been closed.
    if (left.value && scope?.active !== false) wait()
  }
  onScopeDispose(stop)
  return { left, countTo, stop }
}
