import { expect, it, vi } from 'vitest'
import { getByKey } from '@/common/service/systemParam'
import { cachedSetting, isOn, readRemoteSetting } from './remoteSetting'

vi.mock('@/common/service/systemParam', () => ({ getByKey: vi.fn() }))

const replies = (data: unknown, fallback: unknown, value: unknown, options?: object) => ({
  data,
  fallback,
  value,
  options,
})

it.each([
  replies('{"a":1}', {}, { a: 1 }),
  replies({ paramValue: '[1,2]', status: 1 }, [], [1, 2]),
  replies({ paramValue: { a: 1 } }, {}, { a: 1 }),
  replies('{"list":[null,{"rows":[null]}]}', {}, { list: [{ rows: [] }] }),
  replies({ a: 1 }, {}, { a: 1 }),
  replies('1', false, true),
  replies({ paramValue: '0' }, true, false),
  replies({ paramValue: 'https://lz.test/a?b=1' }, '', 'https://lz.test/a?b=1'),
  replies('2024', '', '2024'),
  replies('{broken', { a: 0 }, { a: 0 }),
  replies('{"not":"a list"}', ['x'], ['x']),
  replies('null', { a: 0 }, { a: 0 }),
  replies({ paramValue: null }, { a: 0 }, { a: 0 }),
  replies(null, 5, 5),
  replies(
    '{"list":3}',
    { list: [] as unknown },
    { list: [] },
    { check: ({ list }: { list: unknown }) => Array.isArray(list) },
  ),
  replies({ paramValue: '[1]', status: 0 }, [], [], { hasStatus: true }),
  replies({ paramValue: '[1]', status: '1' }, [], [1], { hasStatus: true }),
  replies({ paramValue: '[1]' }, [], [1], { hasStatus: true }),
])('reads $data with the default $fallback as $value', async ({ data, fallback, value, options }) => {
  vi.mocked(getByKey).mockResolvedValue({ data } as never)
  expect(await readRemoteSetting('app.some.config', fallback, options)).toEqual(value)
})

it('returns the default when the request fails', async () => {
  vi.mocked(getByKey).mockRejectedValue({ code: 500 })
  expect(await readRemoteSetting('app.some.config', 'default')).toBe('default')
})

it("logs the key of a setting that can't be read, but not of a missing one", async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (const data of ['[1,2,]', '"text"', null, '', '[1]']) {
    vi.mocked(getByKey).mockResolvedValue({ data } as never)
    await readRemoteSetting('app.some.list', [0])
  }
  expect(warn.mock.calls.flat()).toEqual(Array(2).fill(expect.stringContaining('app.some.list')))
  warn.mockRestore()
})

it('recognises a switch in all its forms', () => {
  expect([true, 'true', 1, '1', false, 'false', 0, '0', '', null, undefined, 2, {}].filter(isOn)).toEqual([
    true,
    'true',
    1,
    '1',
  ])
})

it('caches a response but not a failure, and sends one request for all callers', async () => {
  vi.mocked(getByKey)
    .mockReset()
    .mockRejectedValueOnce({ code: 500 })
    .mockResolvedValue({ data: '7' } as never)
  const read = () => Promise.all([cachedSetting('app.kept', 0), cachedSetting('app.kept', 0)])
  expect([await read(), await read(), await read()]).toEqual([
    [0, 0],
    [7, 7],
    [7, 7],
  ])
  expect(getByKey).toHaveBeenCalledTimes(2)
})
