import { useThrottleFn } from '@vueuse/core'
import { reactive, ref } from 'vue'

/** What a button starts. `start` does nothing within a second after a tap, nor while `busy`. */
export function useTapAction<Given extends unknown[]>(action: (...given: Given) => Promise<unknown>) {
  const busy = ref(false)
  const start = useThrottleFn(async (...given: Given) => {
    if (busy.value) return
    busy.value = true
    try {
      await action(...given)
    } catch (reason) {
      // A failed request is no Error, and has told the user already.
      if (reason instanceof Error) throw reason
    } finally {
      busy.value = false
    }
  }, 1000)
  return reactive({ start, busy })
}
