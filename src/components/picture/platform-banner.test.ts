import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nav } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import PlatformBanner from './platform-banner.vue'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const open = (props: InstanceType<typeof PlatformBanner>['$props']) => {
  const page = new Page('banner', 'pages/platform/xy', {}, async () => 'done')
  return mount(PlatformBanner, { props, global: { provide: { [PAGE as symbol]: page } } })
}

test.each([
  [5, 5000],
  [undefined, 3000],
])('with the speed %s, shows the next picture after %s ms, and the first one after the last', async (speed, time) => {
  vi.useFakeTimers()
  const banner = open({ list: [{ speed }, {}] })
  await vi.advanceTimersByTimeAsync(time - 1)
  expect(banner.text()).toBe('1/2')
  await vi.advanceTimersByTimeAsync(100)
  expect(banner.text()).toBe('2/2')
  await vi.advanceTimersByTimeAsync(time + 100)
  expect(banner.text()).toBe('1/2')
})

test('opens the target of a banner once for two taps, and emits `change` for a banner without a target', async () => {
  const opened = vi.spyOn(nav, 'open').mockResolvedValue('done')
  const route = { type: 0, data: { route: '/pages/my/order' } }
  const banner = open({ list: [route, { name: '闲鱼好物' }], customEvent: true })
  const [leading, other] = banner.findAll('[role=link]')
  for (const item of [leading, leading, other]) await item!.trigger('click')
  await vi.waitFor(() => expect(opened.mock.calls).toEqual([['/pages/my/order']]))
  expect(banner.emitted('change')).toEqual([[{ name: '闲鱼好物' }]])
  expect(
    open({ list: [route], platform: 'ks' })
      .find('[role=link]')
      .exists(),
  ).toBe(false)
})
