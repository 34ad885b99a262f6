import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { resetStandIns, setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toast, toastState } from '@/router/toast'
import { copyText, copyWhenLoaded } from './copyText'

beforeEach(() => {
  toast('older')
  setStandIns({ clipboard: 'before' })
})
afterEach(resetStandIns)

test('copies the text without its markup, shows a toast and calls `onSuccess`', async () => {
  const onSuccess = vi.fn()
  await copyText('<p>买它</p>', '已复制', true, onSuccess)
  expect(standIns.clipboard).toBe('买它')
  expect(toastState.text).toBe('已复制')
  expect(onSuccess).toHaveBeenCalledOnce()
})

test('keeps the clipboard when there is nothing to copy, but empties it when toasts are off', async () => {
  await copyText('')
  expect([standIns.clipboard, toastState.text]).toEqual(['before', '暂无内容可复制'])
  await copyText('', undefined, false)
  expect([standIns.clipboard, toastState.show]).toEqual(['', false])
})

test('shows a toast and skips `onSuccess` when copying fails', async () => {
  setStandIns({ clipboardFails: true })
  const onSuccess = vi.fn()
  await copyText('买它', undefined, true, onSuccess)
  expect(toastState.text).toBe('复制失败')
  expect(onSuccess).not.toHaveBeenCalled()
})

test('copies the text that a request resolves with, and shows no toast of its own when the request fails', async () => {
  await copyWhenLoaded(Promise.resolve('<p>口令</p>'), '已复制')
  expect([standIns.clipboard, toastState.text]).toEqual(['口令', '已复制'])
  await copyWhenLoaded(Promise.resolve(undefined), '已复制')
  expect([standIns.clipboard, toastState.text]).toEqual(['口令', '暂无链接'])
  toast('网络错误')
  await expect(copyWhenLoaded(Promise.reject(new Error('lost')), '已复制')).rejects.toThrow('lost')
  expect([standIns.clipboard, toastState.text]).toEqual(['口令', '网络错误'])
})

test('neither copies nor shows a toast when the user leaves the page before the text has loaded', async () => {
  const page = vi.spyOn(nav, 'topKey').mockReturnValue('share')
  let answer = (_: string) => {}
  const text = new Promise<string>((resolve) => {
    answer = resolve
  })
  const copied = copyWhenLoaded(text, '已复制')
  page.mockReturnValue('next')
  answer('口令')
  await copied
  expect([standIns.clipboard, toastState.text]).toEqual(['before', 'older'])
  page.mockRestore()
})
