import { expect, it, vi } from 'vitest'
import { newestPoster } from './newest'

it('draws one poster at a time, each with its own inputs, and the same one once', async () => {
  const { known, obtain } = newestPoster()
  const finish: Record<string, () => void> = {}
  const draw = vi.fn((key: string) => new Promise<string>((done) => (finish[key] = () => done(`${key}.png`))))
  const ask = (key: string) => obtain(key, () => draw(key))

  const answers = Promise.all([ask('a'), ask('a'), ask('b'), ask('b')])
  expect(draw.mock.calls).toEqual([['a']])
  finish.a!()
  await vi.waitFor(() => expect(draw.mock.calls).toEqual([['a'], ['b']]))
  finish.b!()
  expect((await answers).map(({ path, isNew }) => [path, isNew])).toEqual([
    ['a.png', true],
    ['a.png', false],
    ['b.png', true],
    ['b.png', false],
  ])
  expect(known('b')).toBe('b.png')
})

it('draws anew after a failure', async () => {
  const { obtain } = newestPoster()
  const failed = await Promise.allSettled([obtain('a', () => Promise.reject(new Error('offline'))), obtain('a', async () => 'never')])
  expect(failed.map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  expect(await obtain('a', async () => 'a.png')).toEqual({ path: 'a.png', isNew: true })
})
