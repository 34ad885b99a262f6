import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import type { PopupAdConfig } from '@/common/service/popups'
import { download } from '@/platform/files'
import { storage } from '@/platform/storage'
import { interceptBackPress, nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { continuePopupQueue, dismissPopupForever, initPopups, popupLock, resetPopupState, schedulePopupQueue } from '.'

vi.mock('@/platform/files', async (original) => ({ ...(await original<object>()), download: vi.fn() }))

const popup = (id: number, fields: Partial<PopupAdConfig> = {}): PopupAdConfig => ({
  id,
  showPosition: 0,
  showCount: 1,
  imgUrl: '/ad.png',
  timeMode: 1,
  startTime: 0,
  endTime: 23,
  ...fields,
})

beforeEach(async () => {
  connectSession()
  localStorage.clear()
  vi.mocked(download).mockResolvedValue({ status: 200, path: '/copy.png' })
  resetPopupState()
  await nav.relaunch('/pages/home/index')
})
afterEach(() => {
  vi.useRealTimers()
})

const openPopup = (): PopupAdConfig | undefined => {
  const { route, query } = nav.pages().at(-1)!
  return route === 'pages/full-screen/popup' ? JSON.parse(query.data!) : undefined
}
/** Closes one popup after the other, and resolves with their ids in the order in which they were shown. */
async function showAll(): Promise<unknown[]> {
  const shown: unknown[] = []
  await initPopups()
  for (;;) {
    await vi.waitFor(() => expect(openPopup()).toBeDefined(), 100).catch(() => {})
    const open = openPopup()
    if (!open) return shown
    shown.push(open.id)
    await nav.back()
    schedulePopupQueue()
  }
}

it('shows popups with more weight first, and only those that are due', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-01T18:59:59') })
  dismissPopupForever(popup(10))
  sample.set({
    popups: [
      popup(1),
      popup(2, { weight: 5, startTime: 9, endTime: 18 }),
      popup(3),
      popup(4, { showPosition: 1 }),
      popup(5, { startTime: 19, endTime: 20 }),
      popup(6, { timeMode: 0, fixStartTime: '2027-03-01 08:00:00', fixEndTime: '2027-03-01 19:30:00' }),
      popup(7, { timeMode: 0, fixStartTime: '2027-03-01 08:00:00', fixEndTime: 'soon' }),
      popup(8, { timeMode: 2 }),
      popup(9, { showCount: undefined }),
      popup(10),
    ],
  })
  expect(await showAll()).toEqual([2, 1, 3, 6])
  await initPopups()
  expect(openPopup()).toBeUndefined()
})

it("counts the shows per day when the gateway doesn't, and starts again when the popup has changed", async () => {
  const restart = async (updateTime: number) => {
    sample.set({ popups: [popup(1, { showAudienceType: 4, showCount: 2, updateTime })] })
    const counters = storage.get('popup_cache')
    resetPopupState()
    storage.set('popup_cache', counters)
    return (await showAll()).length
  }
  expect([await restart(1), await restart(1), await restart(1), await restart(2)]).toEqual([1, 1, 0, 1])
})

it('hides a dismissed popup only for the user who dismissed it', async () => {
  sample.set({ popups: [popup(1)] })
  useUserStore().userInfo = { userId: '7' }
  dismissPopupForever(popup(1))
  expect(await showAll()).toEqual([])
  useUserStore().userInfo = {}
  expect(await showAll()).toEqual([1])
})

/** Delays the next picture until the test calls the returned function. */
function slowPicture(): (path: string) => void {
  let finish = (_path: string) => {}
  vi.mocked(download).mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        finish = (path) => resolve({ status: 200, path })
      }),
  )
  return (path) => finish(path)
}

it('waits when the user leaves the page or opens something else while the picture loads', async () => {
  sample.set({ popups: [popup(1, { imgUrl: '/a.png' })] })
  const pictureCame = slowPicture()
  await initPopups()
  await nav.push('/pages/home/search')
  pictureCame('/first.png')
  await nav.settled()
  expect(openPopup()).toBeUndefined()

  await nav.back()
  const lock = popupLock()
  lock.take()
  continuePopupQueue()
  await new Promise((done) => setTimeout(done, 700))
  expect(openPopup()).toBeUndefined()

  lock.release()
  const closeSheet = interceptBackPress(() => true)
  schedulePopupQueue()
  await new Promise((done) => setTimeout(done, 50))
  expect(openPopup()).toBeUndefined()

  closeSheet()
  vi.mocked(download).mockRejectedValueOnce(new Error('Another site'))
  continuePopupQueue()
  await vi.waitFor(() => expect(openPopup()).toMatchObject({ id: 1, imgUrl: '/a.png' }))
  expect(openPopup()).not.toHaveProperty('localImgPath')
})

it('skips popups without a picture, and loads the pictures of both tabs independently', async () => {
  sample.set({
    popups: [
      popup(1, { showPosition: 1, imgUrl: '' }),
      popup(2, { showPosition: 1, imgUrl: '/lost.png' }),
      popup(3, { showPosition: 1 }),
      popup(4),
    ],
  })
  slowPicture()
  await initPopups()
  vi.mocked(download).mockResolvedValueOnce({ status: 404, path: '' })
  await nav.relaunch('/pages/my/index')
  await initPopups()
  await vi.waitFor(() => expect(openPopup()).toMatchObject({ id: 3 }))
})

it("shows only the new user's popups after a login while a picture was loading", async () => {
  sample.set({ popups: [popup(1, { imgUrl: '/a.png' })] })
  const oldPictureCame = slowPicture()
  await initPopups()
  resetPopupState()
  sample.set({ popups: [popup(2, { imgUrl: '/b.png' }), popup(3)] })
  const newPictureCame = slowPicture()
  await initPopups()
  oldPictureCame('/old.png')
  await new Promise((done) => setTimeout(done, 50))
  expect(openPopup()).toBeUndefined()
  newPictureCame('/new.png')
  await vi.waitFor(() => expect(openPopup()).toMatchObject({ id: 2, localImgPath: '/new.png' }))
  expect(storage.get('popup_queue')).toMatchObject({ home: [{ id: 3 }] })
})
