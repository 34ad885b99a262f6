import { expect, test, vi } from 'vitest'
import { openPage } from '../../test/openPage'
import { tapButton } from '../../test/tapButton'
import { waitForText } from '../../test/waitForText'
import { nav, onEveryPage, onMiddleButtonTap, pageStack } from '.'

let attempts = 0
const failsOnce = {
  setup() {
    if (attempts++ === 0) throw new Error('damaged')
    return () => '手机号登录'
  },
}
vi.mock('./pageFiles', () => ({
  allowReload: () => {},
  loadPage: async (route: string) => (route === 'pages/login/index' ? failsOnce : () => null),
  reloadWhenOutdated: () => {},
  isReloadPostponed: false,
}))

test('shows the title in the native bar, and notifies the page when a button of the bar is tapped', async () => {
  const screen = await openPage('/pages/my/set/identity-detail')
  const page = pageStack.top()!
  const tapped = vi.fn()
  page.events.barButtonTap.add(tapped)
  expect(screen.get('h1').text()).toBe('身份认证')
  await tapButton(screen, '规则')
  expect(tapped).toHaveBeenCalledWith(1)
  page.setTitle(' ')
  await vi.waitFor(() => expect(screen.get('h1').text()).toBe(''))
})

test('goes back from the native bar, and switches tabs from the tab bar', async () => {
  const shown = vi.fn()
  onEveryPage('show', ({ route }) => shown(route))
  const screen = await openPage('/pages/standard/index')
  await tapButton(screen, '返回')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/home/index'))

  const middle = vi.fn()
  onMiddleButtonTap(middle)
  await vi.waitFor(() => expect(screen.find('nav').exists()).toBe(true))
  await tapButton(screen, '红包')
  expect(middle).toHaveBeenCalledOnce()
  await tapButton(screen, '发圈')
  await vi.waitFor(() =>
    expect(shown.mock.calls.flat()).toEqual(['pages/standard/index', 'pages/home/index', 'pages/moment/index']),
  )
})

test('offers to retry and to leave a page that throws an error', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  const screen = await openPage('/pages/login/index')
  await vi.waitFor(() => expect(screen.findAll('button').map((button) => button.text())).toEqual(['重试', '返回']))
  await tapButton(screen, '重试')
  await waitForText(screen, '手机号登录')
  vi.restoreAllMocks()
})
