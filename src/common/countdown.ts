import { getCurrentScope, onScopeDispose, type Ref, ref } from 'vue'

/**
 * The time left until a moment, in ms: right also after the phone has slept. `onEnd` is called when a running countdown
 * reaches its end, never for a moment that has passed already: asking the gateway for the next one would go round in a circle.
 * Where the gateway tells its own time, count to `Date.now() + end - serverTime`.
 */
export function useCountdown(onEnd?: () => void): { left: Readonly<Ref<number>>; countTo(moment: number): void; stop(): void } {
  const left = ref(0)
  let end = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const scope = getCurrentScope()

  const measure = () => {
    left.value = Math.max(end - Date.now(), 0)
  }
  /** The next look comes with the next whole second, so that none is skipped. */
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
    // The answer that tells the moment may come after the page has been closed.
    if (left.value && scope?.active !== false) wait()
  }
  onScopeDispose(stop)
  return { left, countTo, stop }
}
