import { reactive, ref } from 'vue'
import { toast } from '@/router'

const refused = Symbol('refused')

/** For an action that can't begin, as with an unfinished form: `if (problem) return refuse(problem)`. The next tap counts at once. */
export function refuse(why: string): typeof refused {
  toast(why)
  return refused
}

/** A list's rows are told apart; a click is no item, nor is a function written into the template. */
const itemOf = (given: unknown[]): string => JSON.stringify(given, (_, value) => (value instanceof Event ? null : value))

/**
 * What a button starts. `start` does nothing while `busy`, nor with the same item within `pause` ms after the tap that started it.
 */
export function useTapAction<Given extends unknown[]>(action: (...given: Given) => Promise<unknown>, { pause = 1000 } = {}) {
  const busy = ref(false)
  let last: { item: string; time: number } | undefined
  async function start(...given: Given): Promise<void> {
    const item = itemOf(given)
    // A phone's clock can be put back.
    if (busy.value || (last?.item === item && Math.abs(Date.now() - last.time) < pause)) return
    last = { item, time: Date.now() }
    busy.value = true
    try {
      if ((await action(...given)) === refused) last = undefined
    } catch (reason) {
      // A failed request is no Error, and has told the user already.
      if (reason instanceof Error) throw reason
    } finally {
      busy.value = false
    }
  }
  return reactive({ start, busy })
}
