import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useWithdrawFees } from './useWithdrawFees'
import * as service from './withdrawRequests'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/** The requests wait until the test resolves or rejects them by `answers`, in any order. */
function start() {
  const answers: ((arrivedAmount: number | null | 'failed') => void)[] = []
  const ask = vi.spyOn(service, 'calculateTaxAndServiceFee').mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        answers.push((arrivedAmount) =>
          arrivedAmount === 'failed'
            ? reject(new Error('refused'))
            : resolve({ data: { arrivedAmount: arrivedAmount as number } }),
        )
      }),
  )
  ask.mockClear()
  const amount = ref(0)
  const question = () => (amount.value ? { amount: amount.value, supportYzh: true as const } : undefined)
  return { amount, answers, ask, ...effectScope().run(() => useWithdrawFees(question))! }
}

it('returns only the fees of the current amount', async () => {
  const { amount, answers, ask, fees, previewing } = start()
  amount.value = 1
  await vi.advanceTimersByTimeAsync(499)
  amount.value = 100
  await vi.advanceTimersByTimeAsync(500)
  expect(ask.mock.calls).toEqual([[{ amount: 100, supportYzh: true }]])
  expect([fees.value, previewing.value]).toEqual([undefined, true])

  amount.value = 200
  await vi.advanceTimersByTimeAsync(500)
  answers[1]!(190)
  await vi.advanceTimersByTimeAsync(0)
  answers[0]!(95)
  await vi.advanceTimersByTimeAsync(0)
  expect([fees.value, previewing.value]).toEqual([{ arrivedAmount: 190 }, false])

  amount.value = 300
  await vi.advanceTimersByTimeAsync(500)
  amount.value = 0
  answers[2]!(290)
  await vi.advanceTimersByTimeAsync(0)
  expect([fees.value, previewing.value]).toEqual([{}, false])
})

it('loads the fees immediately when the user continues, and again after a failure', async () => {
  const { amount, answers, ask, fees, previewWithdrawFees } = start()
  amount.value = 100
  const failed = expect(previewWithdrawFees()).rejects.toThrow('refused')
  answers[0]!('failed')
  await failed
  expect(fees.value).toBeUndefined()
  const empty = previewWithdrawFees()
  answers[1]!(null)
  expect(await empty).toBeUndefined()
  const again = previewWithdrawFees()
  answers[2]!(95)
  expect(await again).toEqual({ arrivedAmount: 95 })
  await vi.advanceTimersByTimeAsync(1000)
  expect(await previewWithdrawFees()).toEqual({ arrivedAmount: 95 })
  expect(ask).toHaveBeenCalledTimes(3)
})
