import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { tapButton } from '../../test/tapButton'
import { interceptBackPress } from './backPress'
import PageHost from './page-host.vue'
import { onHide, onLoad, onReady, onShow, onUnload, usePage } from './pageHooks'
import { createPageStack } from './pageStack'
import type { PagePath } from './pageTable'
import type { NavigationResult } from './types'

const log: string[] = []
const heard = () => log.splice(0)

/** A page that shows its name and how often it was tapped. */
const Counter = defineComponent(() => {
  const { route, query } = usePage()
  const name = query.id ?? route.split('/')[1]!
  const taps = ref(0)
  const note = (event: string) => () => log.push(`${name} ${event}`)
  onLoad(({ id }) => log.push(`${name} load ${id ?? ''}`.trim()))
  onShow(note('show'))
  onReady(note('ready'))
  onHide(note('hide'))
  onUnload(note('unload'))
  return () => h('button', { class: 'counter', onClick: () => taps.value++ }, `${name}:${taps.value}`)
})

const leaveApp = vi.fn(async () => {})
const load = vi.fn(async () => Counter)
const goods: PagePath = '/pages/goods/detail'
let stack: ReturnType<typeof createPageStack>
let nav: typeof stack.nav
let screen: ReturnType<typeof mount>

beforeEach(async () => {
  stack = createPageStack({ load, leaveApp })
  nav = stack.nav
  screen = mount(PageHost, { props: { stack }, attachTo: document.body })
  await stack.start()
  await flushPromises()
  heard()
})
afterEach(() => {
  vi.clearAllMocks()
})

/** The open pages, from bottom to top. */
const open = () => nav.pages().map(({ route, query }) => query.id ?? route.split('/')[1])
const push = async (id: string | number, options = {}) => {
  const result = await nav.push(goods, { id }, options)
  await flushPromises()
  return result
}

test.each<[string, () => unknown, string[]]>([
  ['a push', () => nav.push(goods, { id: 3 }), ['2 hide', '3 load 3', '3 show', '3 ready']],
  ['a redirect', () => nav.redirect(goods, { id: 3 }), ['2 unload', '3 load 3', '3 show', '3 ready']],
  ['going back', () => nav.back(), ['2 unload', '1 show']],
  ['going back to the lowest page', () => nav.back(9), ['2 unload', '1 unload', 'home show']],
  ['closing a covered page', () => nav.close(nav.pages()[1]!.key), ['1 unload']],
  [
    'switching to a new tab',
    () => nav.switchTab('/pages/life/index'),
    ['2 unload', '1 unload', 'life load', 'life show', 'life ready'],
  ],
  ['switching to an open tab', () => nav.switchTab('/pages/home/index'), ['2 unload', '1 unload', 'home show']],
  [
    'a relaunch',
    () => nav.relaunch(goods, { id: 3 }),
    ['2 unload', '1 unload', 'home unload', '3 load 3', '3 show', '3 ready'],
  ],
  ['going to the background', () => stack.setForeground(false), ['2 hide']],
])('calls the right hooks of the pages after %s', async (_, act, expected) => {
  await push(1)
  await push(2)
  heard()
  await act()
  await flushPromises()
  expect(heard()).toEqual(expected)
  stack.setForeground(true)
  expect(heard()).toEqual(expected.includes('2 hide') && open().length === 3 ? ['2 show'] : [])
})

test('keeps a separate state for each page when a route is open twice, even after going back', async () => {
  await push(7)
  await screen.findAll('.counter').at(-1)!.trigger('click')
  await push(7)
  const shown = () => screen.findAll('.counter').map((button) => button.text())
  expect(shown()).toEqual(['home:0', '7:1', '7:0'])
  await nav.back()
  expect(shown()).toEqual(['home:0', '7:1'])
})

test('hides a page only beneath an opaque page that is not moving, and makes only the top page usable', async () => {
  const layers = () =>
    screen.findAll('.page').map((layer) => [layer.classes('page-covered'), layer.attributes('inert') === undefined])
  await push(1, { animation: 'none' })
  await nav.push('/pages/full-screen/popup', {}, { animation: 'none' })
  await flushPromises()
  expect(layers()).toEqual([
    [true, false],
    [false, false],
    [false, true],
  ])
})

test('runs navigations one after another, and resolves each with its own result', async () => {
  await push(1)
  const results = [nav.back(), nav.push(goods, { id: 2 }), nav.redirect(goods, { id: 3 }), nav.back(), nav.back()]
  expect(await Promise.all(results)).toEqual(['done', 'done', 'done', 'done', 'failed'])
  expect(open()).toEqual(['home'])
  expect(leaveApp).not.toHaveBeenCalled()
})

test('resolves with "failed" for pages that can not be opened or closed in that way', async () => {
  const missing = vi.fn()
  stack.missingPage.add(missing)
  expect(await nav.push('/pages/goods/none' as PagePath)).toBe('failed')
  expect(await nav.push('/pages/my/index')).toBe('failed')
  expect(await nav.switchTab(goods)).toBe('failed')
  expect(await nav.close(nav.pages()[0]!.key)).toBe('failed')
  expect(missing.mock.calls).toEqual([['pages/goods/none']])
  expect(open()).toEqual(['home'])
})

test('passes query values as plain text, and decodes those of a URL', async () => {
  await nav.push(goods, { id: 5, name: '50%&a=b', free: false, gone: undefined, none: null })
  expect(nav.pages().at(-1)!.query).toEqual({ id: '5', name: '50%&a=b', free: 'false' })
  await nav.open('pages/goods/detail?id=6&name=%E7%89%9B%E5%A5%B6&url=http://a.example/?b=1')
  expect(nav.pages().at(-1)!.query).toEqual({ id: '6', name: '牛奶', url: 'http://a.example/?b=1' })
  await nav.open('/pages/my/index?from=push')
  expect(open()).toEqual(['my'])
})

describe('the guard', () => {
  test('can refuse a navigation and open another page after the refusal', async () => {
    const results: NavigationResult[] = []
    const guard = vi.fn(
      async (to: { url: string }) => to.url !== 'pages/my/index' || (() => void nav.push(goods, { id: 'login' })),
    )
    stack.setGuard(guard)
    const tabs = screen.findAll('.tab-bar button')
    await tabs.find((tab) => tab.text() === '我的')!.trigger('click')
    results.push(await nav.switchTab('/pages/my/index'))
    await vi.waitFor(() => expect(open()).toEqual(['home', 'login', 'login']))
    expect(results).toEqual(['refused'])
    await nav.push(goods, { id: 'a b' })
    expect(guard).toHaveBeenLastCalledWith(
      { url: 'pages/goods/detail', query: { id: 'a b' }, search: 'id=a%20b' },
      { url: 'pages/goods/detail', query: { id: 'login' }, search: 'id=login' },
    )
  })

  test('allows no navigation when it throws', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {})
    stack.setGuard(() => Promise.reject(new Error('offline')))
    expect(await push(1)).toBe('failed')
    expect(open()).toEqual(['home'])
  })

  test('covers the page when it takes long, and can be cancelled with the back press', async () => {
    stack.setGuard(() => new Promise(() => {}))
    const waiting = nav.push(goods)
    const cover = () => screen.find('[aria-label=加载中]').exists()
    await vi.waitFor(() => expect(cover()).toBe(true))
    await nav.userBack()
    expect(await waiting).toBe('refused')
    await flushPromises()
    expect(cover()).toBe(false)
    expect(leaveApp).not.toHaveBeenCalled()
  })
})

describe('going back', () => {
  test('calls the leave checks of every page that would close, unless the app closes the page with close()', async () => {
    await push(1)
    const mayLeave = vi.fn(async () => false)
    const stop = stack.top()!.confirmLeave(mayLeave)
    await push(2)
    expect(await nav.back()).toBe('done')
    expect(await nav.back()).toBe('refused')
    expect(await nav.userBack()).toBe('refused')
    expect(await nav.open('pages/life/index')).toBe('refused')
    expect(mayLeave).toHaveBeenCalledTimes(3)
    stop()
    expect(await nav.back()).toBe('done')

    await push(3)
    stack.top()!.confirmLeave(mayLeave)
    expect(await stack.top()!.close()).toBe('done')
    expect(open()).toEqual(['home'])
  })

  test('calls a leave check that several pages share only once', async () => {
    const mayLeave = vi.fn(async () => true)
    for (const id of [1, 2]) {
      await push(id)
      stack.top()!.confirmLeave(mayLeave)
    }
    expect(await nav.back(2)).toBe('done')
    expect(mayLeave).toHaveBeenCalledTimes(1)
  })

  test('closes an open popup of the top page first, and leaves the app only from a tab page', async () => {
    await push(1)
    const release = interceptBackPress(() => true)
    expect(await nav.userBack()).toBe('refused')
    await push(2)
    expect(await nav.userBack()).toBe('done')
    release()
    await nav.redirect(goods, { id: 3 })
    expect(open()).toEqual(['home', '3'])

    await nav.relaunch(goods, { id: 4 })
    await nav.userBack()
    expect(open()).toEqual(['home'])
    expect(leaveApp).not.toHaveBeenCalled()
    await nav.userBack()
    expect(leaveApp).toHaveBeenCalledOnce()
  })
})

test('offers to retry a page that could not be loaded', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  load.mockRejectedValueOnce(new Error('offline'))
  expect(await push(1)).toBe('done')
  expect(screen.text()).toContain('加载失败')
  heard()
  await tapButton(screen, '重试')
  await flushPromises()
  expect(heard()).toEqual(['1 load 1', '1 show', '1 ready'])
})
