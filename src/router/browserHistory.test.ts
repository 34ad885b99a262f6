import { expect, test, vi } from 'vitest'
import { followPageStack } from './browserHistory'
import { trustingPages } from './pageLists'
import { createPageStack, type PageStack } from './pageStack'
import type { Guard, OpenPage } from './types'

const listen = vi.spyOn(window, 'addEventListener')

/** Starts the app at an address. Without one, starts it as after a reload. */
async function openApp(address?: string, guard?: (stack: PageStack) => Guard) {
  for (const [type, listener] of listen.mock.calls.splice(0)) removeEventListener(type, listener as EventListener)
  if (address !== undefined) history.replaceState(null, '', `#${address}`)
  const stack = createPageStack({ load: () => () => null, leaveApp: async () => {} })
  if (guard) stack.setGuard(guard(stack))
  await followPageStack(stack).start()
  return stack
}
const ids = (pages: OpenPage[]) => pages.map(({ route, query }) => query.id ?? route.split('/')[1])

test('restores the pages after back and a reload, without a query in the address or secrets in the history', async () => {
  const { nav } = await openApp('')
  await nav.push('/pages/webview/alipay', { url: 'https://pay.example/?sign=secret' })
  expect(JSON.stringify(history.state)).not.toContain('secret')
  await nav.back()
  await nav.push('/pages/goods/detail', { id: 1, token: 'secret' })
  await nav.push('/pages/goods/detail', { id: 2 })
  expect(location.hash).toBe('#/pages/goods/detail')
  expect(JSON.stringify(history.state)).not.toContain('secret')

  history.back()
  await vi.waitFor(() => expect(ids(nav.pages())).toEqual(['home', '1']))
  await vi.waitFor(() => expect(history.state.depth).toBe(2))

  const reloaded = await openApp()
  expect(reloaded.nav.pages().map(({ query }) => query)).toEqual([{}, { id: '1' }])
})

test('does not animate a page that the iPhone has already swiped away itself', async () => {
  vi.spyOn(CSS, 'supports').mockReturnValueOnce(true)
  const { nav, top } = await openApp('')
  await nav.push('/pages/goods/detail')
  const page = top()!
  history.back()
  await vi.waitFor(() => expect(page.animation).toBe('none'))
})

test('keeps the history entry of a page that refuses to close', async () => {
  const { nav, top } = await openApp('')
  await nav.push('/pages/goods/detail', { id: 1 })
  const mayLeave = vi.fn(() => false)
  top()!.confirmLeave(mayLeave)
  history.back()
  await vi.waitFor(() => expect(mayLeave).toHaveBeenCalled())
  await vi.waitFor(() => expect(history.state.depth).toBe(2))
  expect(ids(nav.pages())).toEqual(['home', '1'])
})

test('repeats history steps that only a frame has taken, and closes no additional page when a step arrives late', async () => {
  const { nav } = await openApp('')
  for (const id of [1, 2, 3]) await nav.push('/pages/goods/detail', { id })
  const go = history.go.bind(history)
  const steps = vi.spyOn(history, 'go')
  steps.mockReturnValueOnce().mockReturnValueOnce()
  await nav.back()
  await vi.waitFor(() => expect(history.state.depth).toBe(3))

  steps.mockImplementationOnce((delta) => void setTimeout(go, 200, delta))
  await nav.back()
  await vi.waitFor(() => expect(history.state.depth).toBe(2))
  await new Promise((done) => setTimeout(done, 300))
  expect(ids(nav.pages())).toEqual(['home', '1'])
  expect(history.state.depth).toBe(2)
  steps.mockRestore()
})

test('closes pages one by one even if there are more of them than history entries', async () => {
  const { nav } = await openApp('')
  const { length } = history
  for (let id = 1; id <= 60; id++) await nav.push('/pages/goods/detail', { id })
  expect(history.length - length).toBeLessThan(45)
  for (const expected of [60, 59]) {
    history.back()
    await vi.waitFor(() => expect(nav.pages()).toHaveLength(expected))
    await vi.waitFor(() => expect(history.state.pages).toHaveLength(expected))
  }
})

test.each([
  ['/pages/goods/detail?id=%E7%89%9B', ['home', '牛']],
  ['/pages/my/index', ['my']],
  ['/pages/none', ['home']],
])('for the address %s, opens %o', async (address, expected) => {
  const { nav } = await openApp(address)
  expect(ids(nav.pages())).toEqual(expected)
})

test('opens the page of an address that is typed while the app is running', async () => {
  const { nav } = await openApp('')
  location.hash = '/pages/goods/detail?id=5'
  dispatchEvent(new PopStateEvent('popstate', { state: null }))
  await vi.waitFor(() => expect(ids(nav.pages())).toEqual(['home', '5']))
  history.back()
  await vi.waitFor(() => expect(ids(nav.pages())).toEqual(['home']))
})

test.each(trustingPages)('ignores the URL of a foreign web page in an address for %s', async (route) => {
  const address = `/${route}?id=1&url=https%3A%2F%2Fforeign.example`
  const { nav } = await openApp(address)
  expect(nav.pages().at(-1)!.query).toEqual({ id: '1' })
  await nav.back()
  location.hash = address
  dispatchEvent(new PopStateEvent('popstate', { state: null }))
  await vi.waitFor(() => expect(nav.pages().at(-1)!.query).toEqual({ id: '1' }))
})

test('opens what the guard opens instead when it refuses a page after a reload', async () => {
  const { nav } = await openApp('')
  await nav.push('/pages/goods/detail')
  await nav.push('/pages/my/order')
  const left: unknown[] = []
  const reloaded = await openApp(undefined, (stack) => async ({ url }, from) => {
    left.push(from?.url)
    return url !== 'pages/my/order' || (() => void stack.nav.push('/pages/login/index'))
  })
  expect(left[0], 'a login would return to this page').toBe('pages/goods/detail')
  await vi.waitFor(() => expect(ids(reloaded.nav.pages())).toEqual(['home', 'login']))
})
