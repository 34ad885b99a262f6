import { reactive, ref, toRaw } from 'vue'
import { toast } from '@/router'

const refused = Symbol('refused')

/** For an action that can't begin, as with an unfinished form: `if (problem) return refuse(problem)`. The next tap counts at once. */
export function refuse(why: string): typeof refused {
  toast(why)
  return refused
}

/** A list's rows are told apart; a click is no item, nor is a function written into the template. */
const itemOf = (given: unknown[]): string => JSON.stringify(given, (_, value) => (value instanceof Event ? null : value))

/** A row also stays the same where the action has changed it, as by making it a favourite. */
const areSame = (one: unknown[], other: unknown[]): boolean =>
  one.length === other.length && one.every((given, place) => toRaw(given) === toRaw(other[place]))

/**
 * What a button starts. `start` does nothing while `busy`, nor with the same item within `pause` ms after the tap that started it.
 */
export function useTapAction<Given extends unknown[]>(action: (...given: Given) => Promise<unknown>, { pause = 1000 } = {}) {
  const busy = ref(false)
  let last: { given: Given; item: string; time: number } | undefined
  async function start(...given: Given): Promise<void> {
    if (busy.value) return
    const item = itemOf(given)
    const isAgain = last && (last.item === item || areSame(given, last.given))
    // A phone's clock can be put back.
    if (isAgain && Math.abs(Date.now() - last!.time) < pause) return
    last = { given, item, time: Date.now() }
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
