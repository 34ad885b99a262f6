import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@/base/bus'
import { CancelledError } from '@/base/handledError'
import { nav } from '.'
import { loadingState, showLoading } from './loading'

vi.mock('./pageFiles', () => ({ loadPage: async () => () => null, reloadWhenOutdated: () => {} }))

const never = new Promise(() => {})
const routes = () => nav.pages().map(({ route }) => route)

beforeEach(async () => {
  await nav.relaunch('/pages/home/index')
})

test('stops waiting and closes the page on a back press, or only stops waiting on the last page', async () => {
  const onHome = showLoading('加载中')
  await nav.push('/pages/goods/detail')
  expect(loadingState.show, 'the loading belongs to the page beneath').toBe(false)
  const loading = showLoading('请求中')
  expect(await loading.until(Promise.resolve('已保存'))).toBe('已保存')
  const waiting = expect(loading.until(never)).rejects.toBeInstanceOf(CancelledError)

  expect(await nav.userBack()).toBe('done')
  await waiting
  await expect(loading.until(Promise.resolve())).rejects.toBeDefined()
  expect([routes(), loadingState]).toEqual([['pages/home/index'], { show: true, title: '加载中', mask: true }])
  expect(await nav.userBack()).toBe('refused')
  expect([onHome.left, loadingState.show]).toEqual([true, false])
})

test('stops waiting when the user signs out', async () => {
  const loading = showLoading('保存中')
  const waiting = expect(loading.until(never)).rejects.toBeInstanceOf(CancelledError)
  bus.emit('user:gone')
  await waiting
  expect(loadingState.show).toBe(false)
})

test('ignores the back press while the loading is locked, as during a payment', async () => {
  await nav.push('/pages/goods/detail')
  const loading = showLoading('支付中', { back: 'locked' })
  expect(await nav.userBack()).toBe('refused')
  expect([routes().length, loading.left, loadingState.show]).toEqual([2, false, true])
  loading.hide()
})

test('hides only the loading whose hide() is called', () => {
  const list = showLoading('加载中')
  const copy = showLoading('复制中')
  list.hide()
  list.hide()
  expect(loadingState).toMatchObject({ show: true, title: '复制中' })
  copy.hide()
  expect(loadingState.show).toBe(false)
})
