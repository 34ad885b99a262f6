import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { resetStandIns, setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toast, toastState } from '@/router/toast'
import { copyAnswer, copyText } from './copyText'

beforeEach(() => {
  toast('older')
  setStandIns({ clipboard: 'before' })
})
afterEach(resetStandIns)

test('copies without markup, then tells and goes on', async () => {
  const goOn = vi.fn()
  await copyText('<p>买它</p>', '已复制', true, goOn)
  expect(standIns.clipboard).toBe('买它')
  expect(toastState.text).toBe('已复制')
  expect(goOn).toHaveBeenCalledOnce()
})

test('nothing to copy leaves the clipboard alone, unless it is to be emptied silently', async () => {
  await copyText('')
  expect([standIns.clipboard, toastState.text]).toEqual(['before', '暂无内容可复制'])
  await copyText('', undefined, false)
  expect([standIns.clipboard, toastState.show]).toEqual(['', false])
})

test('a refused copy is told, and nothing that needs it follows', async () => {
  setStandIns({ clipboardFails: true })
  const goOn = vi.fn()
  await copyText('买它', undefined, true, goOn)
  expect(toastState.text).toBe('复制失败')
  expect(goOn).not.toHaveBeenCalled()
})

test('copies what a request answers, and leaves a failure to the request', async () => {
  await copyAnswer(Promise.resolve('<p>口令</p>'), '已复制')
  expect([standIns.clipboard, toastState.text]).toEqual(['口令', '已复制'])
  await copyAnswer(Promise.resolve(undefined), '已复制')
  expect([standIns.clipboard, toastState.text]).toEqual(['口令', '暂无链接'])
  toast('网络错误')
  await expect(copyAnswer(Promise.reject({ errMsg: 'request:fail' }), '已复制')).rejects.toEqual({ errMsg: 'request:fail' })
  expect([standIns.clipboard, toastState.text]).toEqual(['口令', '网络错误'])
})

test('an answer that comes after the user has left the page is neither copied nor told', async () => {
  const page = vi.spyOn(nav, 'topKey').mockReturnValue('share')
  let answer = (_: string) => {}
  const copied = copyAnswer(new Promise((done) => (answer = done)), '已复制')
  page.mockReturnValue('next')
  answer('口令')
  await copied
  expect([standIns.clipboard, toastState.text]).toEqual(['before', 'older'])
  page.mockRestore()
})
