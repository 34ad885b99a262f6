import { expect, it } from 'vitest'
import { nav } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { isPopupActiveNow, popupLock } from './popupLock'

it('counts each lock once, up to eight', () => {
  const locks = Array.from({ length: 9 }, popupLock)
  locks[0]!.take()
  locks[0]!.take()
  expect([usePopupStore().popupValue, isPopupActiveNow()]).toEqual([1, true])
  for (const lock of locks) lock.take()
  expect(usePopupStore().popupValue).toBe(8)
  for (const lock of locks) lock.release()
  locks[0]!.release()
  expect([usePopupStore().popupValue, isPopupActiveNow()]).toEqual([0, false])
})

it('treats an open full-screen page as a popup, even when another page covers it', async () => {
  await nav.push('/pages/full-screen/update')
  await nav.push('/pages/goods/detail')
  expect(isPopupActiveNow()).toBe(true)
})
