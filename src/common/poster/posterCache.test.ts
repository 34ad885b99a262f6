import { expect, it, vi } from 'vitest'
import { posterCache } from './posterCache'

it('draws one poster at a time, and the same one only once', async () => {
  const { getCached, getOrDraw } = posterCache()
  const finish: Record<string, () => void> = {}
  const draw = vi.fn(
    (key: string) =>
      new Promise<string>((resolve) => {
        finish[key] = () => resolve(`${key}.png`)
      }),
  )
  const ask = (key: string) => getOrDraw(key, () => draw(key))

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
  expect(getCached('b')).toBe('b.png')
})

it('draws again after a failure', async () => {
  const { getOrDraw } = posterCache()
  const failed = await Promise.allSettled([
    getOrDraw('a', () => Promise.reject(new Error('offline'))),
    getOrDraw('a', async () => 'never'),
  ])
  expect(failed.map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  expect(await getOrDraw('a', async () => 'a.png')).toEqual({ path: 'a.png', isNew: true })
})
