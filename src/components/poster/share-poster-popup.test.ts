import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { saveMediaToAlbum } from '@/common/phone/album'
import { renderPoster } from '@/common/poster'
import { apiClient } from '@/common/service/client'
import { writeClipboard } from '@/platform/clipboard'
import { loadingState } from '@/router/loading'
import { tapButton } from '../../../test/tapButton'
import SharePosterPopup from './share-poster-popup.vue'

const toast = vi.hoisted(() => vi.fn())
vi.mock('@/router/toast', () => ({ toast, hideToast: vi.fn() }))
vi.mock('@/platform/clipboard', () => ({ writeClipboard: vi.fn(async () => {}) }))
vi.mock('@/common/phone/album', () => ({ saveMediaToAlbum: vi.fn(async () => {}) }))
vi.mock('@/common/poster', async (original) => ({
  ...(await original<typeof import('@/common/poster')>()),
  renderPoster: vi.fn(),
}))

beforeEach(() => {
  vi.mocked(renderPoster).mockReset().mockResolvedValue({ path: 'blob:poster', failedPictures: [] })
  vi.spyOn(apiClient, 'request').mockImplementation(async ({ url, data }) => {
    if (!url.endsWith('genShortUrl'))
      return { data: { domain: 'site.example', data: { domain: 'site.example' }, randomCode: 'abc' } } as never
    return { data: `short:${(data as { url: string }).url.split('#')[1]}` } as never
  })
})

const show = (props: InstanceType<typeof SharePosterPopup>['$props']) =>
  mount(SharePosterPopup, {
    props,
    global: {
      stubs: {
        AppPopup: { props: ['show'], template: '<div v-if="show"><slot /></div>' },
        SharePanel: true,
        VanButton: true,
      },
    },
  })

const tap = async (popup: ReturnType<typeof show>, text: string) => {
  await tapButton(popup, text)
  await flushPromises()
}

it("puts the page's link into its poster and the copied text, and keeps the link when the page renders again", async () => {
  // Like an object literal in a page's template, which is a new object after each render.
  const infoOf = (id: number) => ({ title: `第${id}页`, href: '', pageInfo: { pages: `/page-${id}` } })
  const popups = [1, 2].map((id) => show({ info: infoOf(id) }))
  await Promise.all(popups.map((popup) => popup.vm.open()))
  const drawn = vi.mocked(renderPoster).mock.calls.map(([poster]) => JSON.stringify(poster))
  const links = ['short:/page-1?kzCode=abc', 'short:/page-2?kzCode=abc']
  for (const link of links) expect(drawn.filter((poster) => poster.includes(link))).toHaveLength(1)

  const [popup] = popups
  await popup!.setProps({ info: infoOf(1) })
  expect(popup!.getComponent({ name: 'SharePanel' }).props('info')).toMatchObject({
    href: links[0],
    imageUrl: 'blob:poster',
  })
  await tap(popup!, '复制文案')
  expect(writeClipboard).toHaveBeenLastCalledWith(`第1页\n👉${links[0]}`)
  await popup!.vm.open()
  const shortened = vi.mocked(apiClient.request).mock.calls.filter(([{ url }]) => url.endsWith('genShortUrl'))
  expect(shortened).toHaveLength(2)

  // A page may change `info` and open the popup immediately afterwards.
  void popup!.setProps({ info: infoOf(3) })
  await popup!.vm.open()
  expect(JSON.stringify(vi.mocked(renderPoster).mock.lastCall)).toContain('short:/page-3?kzCode=abc')
})

it('saves the poster once for a double tap', async () => {
  const popup = show({ info: {}, posterImage: 'blob:ready' })
  await popup.vm.open()
  const button = popup.findAll('button').find((each) => each.text() === '保存海报')!
  await Promise.all([button.trigger('click'), button.trigger('click')])
  await vi.waitFor(() => expect(saveMediaToAlbum).toHaveBeenCalledWith('blob:ready'))
  expect(saveMediaToAlbum).toHaveBeenCalledTimes(1)
})

it('stays closed when the poster cannot be drawn, and hides the loading overlay', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.mocked(renderPoster).mockRejectedValue(new Error('POSTER_COVER_FAIL'))
  const popup = show({ info: { href: 'https://a.example' } })
  await popup.vm.open()
  expect(toast).toHaveBeenLastCalledWith('生成失败')
  expect(popup.find('img').exists()).toBe(false)
  expect(loadingState.show).toBe(false)
})
