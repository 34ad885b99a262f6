import { reactive, ref, toRaw } from 'vue'
import { HandledError } from '@/base/handledError'
import { toast } from '@/router'

const refused = Symbol('refused')

/**
 * Shows a toast if an action can't start, for example because a form is incomplete:
 * `if (problem) return refuse(problem)`. The next tap then works without a pause.
 */
export function refuse(text: string): typeof refused {
  toast(text)
  return refused
}

/**
 * Identifies what was tapped, so that taps on different rows count separately. Events and functions in
 * the arguments are ignored.
 */
const itemOf = (args: unknown[]): string => JSON.stringify(args, (_, value) => (value instanceof Event ? null : value))

/** A row also counts as the same if the action has changed it, for example by making it a favourite. */
const areSame = (one: unknown[], other: unknown[]): boolean =>
  one.length === other.length && one.every((value, index) => toRaw(value) === toRaw(other[index]))

/**
 * Wraps the action of a button. `start` does nothing while the action is running. It also ignores further taps on the
 * same item until `pause` ms after the first one. Pass 0 if users may want to repeat the same tap at once, for example
 * to send a form again after an error.
 */
export function useTapAction<Args extends unknown[]>(
  action: (...args: Args) => Promise<unknown>,
  { pause = 1000 } = {},
) {
  const busy = ref(false)
  let last: { args: Args; item: string; time: number } | undefined
  async function start(...args: Args): Promise<void> {
    if (busy.value) return
    const item = itemOf(args)
    const isAgain = last && (last.item === item || areSame(args, last.args))
    // The phone's clock may have been set back.
    if (isAgain && Math.abs(Date.now() - last!.time) < pause) return
    last = { args, item, time: Date.now() }
    busy.value = true
    try {
      if ((await action(...args)) === refused) last = undefined
    } catch (reason) {
      if (!(reason instanceof HandledError)) throw reason
    } finally {
      busy.value = false
    }
  }
  return reactive({ start, busy })
}
