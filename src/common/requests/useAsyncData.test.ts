import { expect, test } from 'vitest'
import { HandledError } from '@/base/handledError'
import { useAsyncData } from './useAsyncData'

/**
 * A report whose responses arrive when the test calls `answers[request](text)`. An empty text
 * means that the request fails.
 */
function openReport() {
  const answers: ((text: string) => void)[] = []
  const read = async () => {
    const text = await new Promise<string>((done) => answers.push(done))
    if (!text) throw new HandledError('The request has failed')
    return text
  }
  return { answers, report: useAsyncData(read) }
}

test('ignores a response that arrives after the response to a newer request', async () => {
  const { answers, report } = openReport()
  const loads = [report.load(), report.load()]
  answers[1]!('new')
  await loads[1]
  answers[0]!('old')
  await loads[0]
  expect(report).toMatchObject({ data: 'new', isLoading: false })
})

test.each([
  ['reload', 'figures', 'figures'],
  ['load', undefined, undefined],
] as const)(
  'after %s the current data is %s while loading, and %s if that fails',
  async (method, whileLoading, afterFailure) => {
    const { answers, report } = openReport()
    const first = report.load()
    answers[0]!('figures')
    await first
    const second = report[method]()
    expect(report).toMatchObject({ data: whileLoading, isLoading: true, hasFailed: false })
    answers[1]!('')
    await second
    expect(report).toMatchObject({ data: afterFailure, isLoading: false, hasFailed: true })
  },
)
