import { afterEach, expect, test, vi } from 'vitest'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { guardIosBlankPage } from './guardIosBlankPage'

afterEach(() => {
  resetStandIns()
  vi.useRealTimers()
})

test.each([
  ['ios', 'relaunches the app when the page renders nothing', Number.POSITIVE_INFINITY, 1],
  ['ios', 'does not relaunch when the page renders right after the main thread was busy', 510, 0],
  ['android', 'does nothing when the page renders nothing', Number.POSITIVE_INFINITY, 0],
] as const)('on %s, %s', async (system, _, drawnAfter, relaunches) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((draw) => {
    if (Number.isFinite(drawnAfter)) setTimeout(() => draw(0), drawnAfter)
    return 0
  })
  vi.spyOn(nav, 'pages').mockReturnValue([{ key: '1', route: 'pages/my/index', query: { a: '1' } }])
  const relaunch = vi.spyOn(nav, 'relaunch').mockResolvedValue('done')
  relaunch.mockClear()
  setStandIns({ system })
  guardIosBlankPage('.page')
  await vi.advanceTimersByTimeAsync(2000)
  expect(relaunch.mock.calls).toEqual(Array(relaunches).fill(['/pages/my/index', { a: '1' }]))
})
