import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { renderPoster } from '@/common/poster'
import { apiClient } from '@/common/service/client'
import { writeClipboard } from '@/platform/clipboard'
import { loadingState } from '@/router/loading'
import SharePosterPopup from './share-poster-popup.vue'

const toast = vi.hoisted(() => vi.fn())
vi.mock('@/router/toast', () => ({ toast, hideToast: vi.fn() }))
vi.mock('@/platform/clipboard', () => ({ writeClipboard: vi.fn(async () => {}) }))
vi.mock('@/common/poster', async (original) => ({ ...(await original<typeof import('@/common/poster')>()), renderPoster: vi.fn() }))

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
    global: { stubs: { AppPopup: { props: ['show'], template: '<div v-if="show"><slot /></div>' }, SharePanel: true, VanButton: true } },
  })

it('puts its own link into each poster, keeps it, and copies it with the texts', async () => {
  const infos = [1, 2].map((id) => ({ title: `第${id}页`, href: '', pageInfo: { pages: `/page-${id}` } }))
  const popups = infos.map((info) => show({ info }))
  await Promise.all(popups.map((popup) => popup.vm.open()))
  const links = ['short:/page-1?kzCode=abc', 'short:/page-2?kzCode=abc']
  expect(infos.map(({ href }) => href)).toEqual(links)
  const drawn = vi.mocked(renderPoster).mock.calls.map(([poster]) => JSON.stringify(poster))
  for (const link of links) expect(drawn.filter((poster) => poster.includes(link))).toHaveLength(1)

  await popups[0]!
    .findAll('button')
    .find((button) => button.text() === '复制文案')!
    .trigger('click')
  await flushPromises()
  expect(writeClipboard).toHaveBeenLastCalledWith(`第1页\n👉${links[0]}`)
})

it('stays closed when there is no poster, and leaves no overlay', async () => {
  vi.mocked(renderPoster).mockRejectedValue(new Error('POSTER_COVER_FAIL'))
  const popup = show({ info: { href: 'https://a.example' } })
  await popup.vm.open()
  expect(toast).toHaveBeenLastCalledWith('生成失败')
  expect(popup.find('img').exists()).toBe(false)
  expect(loadingState.show).toBe(false)
})
