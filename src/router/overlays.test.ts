import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { handleBackPress, interceptBackPress, topPageKey } from './backPress'
import { ask } from './dialog'
import { type Loading, showLoading } from './loading'
import Overlays from './overlays.vue'
import { previewPictures, previewState } from './picturePreview'
import { hideToast, toast } from './toast'

let screen: ReturnType<typeof mount>
let loading: Loading | undefined
beforeEach(() => {
  screen = mount(Overlays, { attachTo: document.body })
})
afterEach(() => {
  hideToast()
  loading?.hide()
  previewState.show = false
  vi.useRealTimers()
})

/** The texts of all visible overlays, from the lowest to the highest. */
async function shown(): Promise<string[]> {
  await vi.dynamicImportSettled()
  await flushPromises()
  return screen
    .findAll('.van-toast, .van-dialog, .van-image-preview, .van-action-sheet')
    .filter((part) => part.isVisible())
    .map((part) => part.text())
}
async function tap(text: string) {
  const button = screen.findAll('button').find((found) => found.isVisible() && found.text() === text)
  if (!button) throw new Error(`There is no button "${text}"`)
  await button.trigger('click')
  await flushPromises()
}

describe('toast and loading', () => {
  test('show and hide independently of each other', async () => {
    hideToast()
    toast('')
    expect(await shown()).toEqual([])
    loading = showLoading('加载中')
    toast('已保存')
    expect(await shown()).toEqual(['加载中', '已保存'])
    loading.hide()
    expect(await shown()).toEqual(['已保存'])
    loading.hide()
    loading = showLoading()
    expect(await shown(), 'a new loading hides the toast').toEqual([''])
  })

  test('a repeated toast shows for its full duration again', async () => {
    vi.useFakeTimers()
    toast('暂无内容')
    vi.advanceTimersByTime(1500)
    toast('暂无内容')
    vi.advanceTimersByTime(1500)
    expect(await shown()).toEqual(['暂无内容'])
    vi.advanceTimersByTime(600)
    expect(await shown()).toEqual([])
  })
})

describe('ask', () => {
  test('shows one dialog after the other, and resolves each with its own answer', async () => {
    const answers = Promise.all([
      ask({ title: '温馨提示', content: '您还没有登录', confirmText: '登录' }),
      ask({ content: '确定删除吗' }),
      ask({ content: '请手动打开', confirmText: '我知道了', showCancel: false }),
    ])
    expect(await shown()).toEqual(['温馨提示您还没有登录取消登录'])
    await tap('登录')
    expect(await shown()).toEqual(['确定删除吗取消确定'])
    await tap('取消')
    expect(await shown()).toEqual(['请手动打开我知道了'])
    await tap('我知道了')
    expect(await answers).toEqual([true, false, true])
    expect(await shown()).toEqual([])
  })
})

test('opens the menu for a picture after a long press on it', async () => {
  const chosen = vi.fn()
  const urls = ['https://img.example/1.png', 'https://img.example/2.png']
  previewPictures(urls, { start: 1, menu: ['保存图片'], onMenu: chosen })
  await shown()
  expect(screen.get('.van-image-preview__index').text()).toBe('2 / 2')

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await screen.findAll('.van-image-preview__swipe-item')[1]!.trigger('pointerdown')
  vi.advanceTimersByTime(800)
  vi.useRealTimers()
  await flushPromises()
  await tap('保存图片')
  expect(chosen.mock.calls).toEqual([[0, urls[1]]])
})

test('closes the picture preview when another page opens', async () => {
  previewPictures(['https://img.example/1.png'])
  expect(await shown()).toEqual([''])
  topPageKey.value = 'next'
  expect(await shown()).toEqual([])
})

test('closes the overlays on back presses, the highest one first, before the pages receive any', async () => {
  previewPictures(['https://img.example/1.png'])
  const answer = ask({ content: '确定退出吗' })
  const page = vi.fn(() => true)
  const release = interceptBackPress(page)

  expect(await handleBackPress()).toBe(true)
  expect(await answer).toBe(false)
  expect(await shown()).toEqual([''])
  await handleBackPress()
  expect(await shown()).toEqual([])
  expect(page).not.toHaveBeenCalled()
  await handleBackPress()
  expect(page).toHaveBeenCalledOnce()
  release()
  expect(await handleBackPress()).toBe(false)
})
