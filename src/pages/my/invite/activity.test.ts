import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import CountFlop from './component/count-flop.vue'
import { useInviteCashCounter } from './inviteCash'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it.each([
  [0, '961101.10', '961101.10'],
  [1 - Number.EPSILON, '999100.99', '999091.00'],
])(
  'lowers the amount by less than 10 every 2 seconds until the page is closed (random number %d)',
  (chance, first, next) => {
    vi.useFakeTimers()
    vi.spyOn(Math, 'random').mockReturnValue(chance)
    const scope = effectScope()
    const cash = scope.run(useInviteCashCounter)!
    expect(cash.value).toBe(first)
    vi.advanceTimersByTime(2000)
    expect(cash.value).toBe(next)
    scope.stop()
    expect(vi.getTimerCount()).toBe(0)
  },
)

it('separates the groups of digits in an amount', () => {
  const props = { modelValue: '1000000.25', unit: '¥', isSplit: true }
  expect(mount(CountFlop, { props }).attributes('aria-label')).toBe('¥1,000,000.25')
})

it('shows "--" for an amount that failed to load, and loads all that is missing with one tap', async () => {
  sample.set({ failures: { '/api/redPacket/getRedPacketProfit': 1, '/api/mktUserInvite/v2/getInviteRule': 1 } })
  const screen = await openPage('/pages/my/invite/activity', {}, { signedIn: true })
  await waitForText(screen, '重新加载')
  expect(screen.text()).toContain('¥--累计获得金额')
  expect(screen.text()).toContain('邀请好友排行榜')

  sample.set({ failures: {} })
  await screen.get('.load-more-empty button').trigger('click')
  await waitForText(screen, '风控规则')
  expect(screen.text()).toMatch(/¥\d+累计获得金额/)
  expect(screen.text()).not.toContain('重新加载')
})
