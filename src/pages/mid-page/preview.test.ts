import { beforeEach, expect, it, vi } from 'vitest'
import type { MidPageModule } from '@/common/service/midPage'
import { writePicture } from '@/platform/files'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useMidPageStore } from '@/store/modules/midPage'
import { useUserStore } from '@/store/modules/user'
import { venues } from '../../../gateway/data/landingPages'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import { sendPage } from './saving'

const png =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
// Only a browser can draw a cover.
vi.mock('./cover', () => ({ drawCover: () => writePicture(png) }))

beforeEach(() => {
  vi.restoreAllMocks()
  sample.reset()
  toastState.text = ''
})

const title: MidPageModule = { uid: 'a', source: 'module', id: 'goods_title', data: { template_title: '好物' } }

/** Opens the preview of a new page and types its name. */
async function openNaming(modules = [title]) {
  const store = useMidPageStore()
  store.resetForEditorEnter()
  store.loadBootstrap({ templateId: 1, modules, venues, savedPageCount: 3 })
  store.prepareSaveSharePreview()
  const screen = await openPage('/pages/mid-page/preview', {}, { signedIn: true })
  // The page of the previous test may still be closing.
  await vi.waitFor(() => expect(screen.findAll('.naming input')).toHaveLength(1))
  await screen.get('.naming input').setValue(' 周末好物 ')
  const confirm = () => screen.get('.naming form').trigger('submit')
  return { screen, store, confirm }
}

it('saves a page with its name and a cover, then offers to share it', async () => {
  const saveRequests = watchRequest('/api/midPage/savePage')
  const linkRequests = watchRequest('/api/roz/tbk/genShortUrl')
  const { screen, store, confirm } = await openNaming()
  await confirm()
  await waitForText(screen, '复制链接')
  expect(linkRequests()).toEqual([{ url: expect.stringMatching(/#\/pages\/mid-page\/detail\?kzCode=\w+&id=4$/) }])
  expect(saveRequests()).toMatchObject([
    { pageId: null, templateId: 1, name: '周末好物', cover: expect.stringContaining('/sample/upload/') },
  ])
  expect(store.$state).toMatchObject({ pageId: 4, savedPageCount: 4 })
  expect(screen.text()).toContain('分享单页')
})

it('does not create a second page when the response to the first request was lost', async () => {
  const requests = watchRequest('/api/midPage/savePage')
  const { store, confirm, screen } = await openNaming()
  sample.set({ lostAnswers: ['/api/midPage/savePage'], failures: { '/api/midPage/getMyPageList': { status: 502 } } })
  await confirm()
  await vi.waitFor(() => expect(toastState.text).toBe('暂时无法确认是否已保存，请稍后重试'))
  expect(store.pageId).toBeNull()

  sample.set({ lostAnswers: [], failures: {} })
  await tapButton(screen, '保存并分享')
  await vi.waitFor(() => expect(screen.find('.naming input').isVisible()).toBe(true))
  await confirm()
  await vi.waitFor(() => expect(toastState.text).toBe('保存成功'))
  expect(requests()).toMatchObject([{ pageId: null }, { pageId: 4 }])
  expect(store.savedPageCount).toBe(4)
})

it('uploads a video again after a failure, and keeps changes that were made meanwhile', async () => {
  const path = await writePicture(png)
  const data = { template_video_local: path, template_video_poster: 'https://a/b.jpg' }
  sample.set({ failures: { '/api/user/videoUpload': { hint: '视频太大' } } })
  const { store, confirm } = await openNaming([title, { uid: 'b', source: 'module', id: 'chat_video', data }])
  await vi.waitFor(() => expect(toastState.text).toBe('视频太大'))

  sample.set({ failures: {} })
  await confirm()
  store.updateModuleData('a', { template_title: '改过' })
  await vi.waitFor(() => expect(toastState.text).toBe('保存成功'))
  expect(store.modules.map((item) => item.data)).toEqual([
    { template_title: '改过' },
    { ...data, template_video_url: expect.stringContaining('/sample/upload/') },
  ])
})

it('continues to save once the user has authorised the platform of the venue', async () => {
  sample.set({ refusedPlatforms: ['TAOBAO'] })
  const { itemKey: venueKey } = venues.find(({ name }) => name === '超级红包')!
  const requests = watchRequest('/api/midPage/savePage')
  const { confirm } = await openNaming([{ uid: 'a', source: 'venue', id: 'venue', data: { venueKey } }])
  await confirm()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  expect(requests()).toEqual([])
  await nav.back()
  sample.set({ refusedPlatforms: [] })
  await useUserStore().getUserInfo()
  await vi.waitFor(() => expect(toastState.text).toBe('保存成功'))
  expect(requests()).toMatchObject([{ name: '周末好物', modules: [{ data: { venueConverted: true } }] }])
})

it('does not send a page that is waiting for the previous one if the user has started another page', async () => {
  const requests = watchRequest('/api/midPage/savePage')
  const { store } = await openNaming()
  store.cover = 'a.jpg'
  sample.set({ delay: 100 })
  const first = sendPage()
  await vi.waitFor(() => expect(requests()).toHaveLength(1))
  store.cover = 'b.jpg'
  const second = sendPage()
  store.resetForEditorEnter()
  await expect(second).rejects.toBeTruthy()
  await first
  expect(requests()).toEqual([])
})
