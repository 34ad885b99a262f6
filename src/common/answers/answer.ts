import { reactive, ref, shallowRef } from 'vue'
import { latest } from './latest'

/**
 * What the gateway answers to a question that the user can change, such as a report's period:
 * `const report = useAnswer(async () => (await getReport(period.value)).data ?? {})`, then `report.load()` with each change. Only the
 * newest question's answer counts.
 */
export function useAnswer<Answer>(read: () => Promise<Answer>) {
  const answer = shallowRef<Answer>()
  const hasFailed = ref(false)
  const ask = latest()

  /** Another question was asked elsewhere: what is known no longer holds. */
  function forget(): void {
    ask()
    answer.value = undefined
  }

  /** Never fails. `keep`: what is known shows until the new answer is there. */
  async function load({ keep = false } = {}): Promise<void> {
    const isLatest = ask()
    if (!keep) answer.value = undefined
    hasFailed.value = false
    try {
      const found = await read()
      if (isLatest()) answer.value = found
    } catch {
      // The client has said why.
      if (isLatest()) hasFailed.value = true
    }
  }
  return reactive({ answer, hasFailed, load, forget })
}
