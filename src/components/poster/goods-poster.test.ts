import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { renderPoster } from '@/common/poster'
import { loadPicture } from '@/common/poster/pictures'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { loadingState } from '@/router/loading'
import { toastState } from '@/router/toast'
import GoodsPoster from './goods-poster.vue'

vi.mock('@/common/poster', async (original) => ({
  ...(await original<typeof import('@/common/poster')>()),
  renderPoster: vi.fn(),
}))
vi.mock('@/common/poster/pictures', async (original) => ({ ...(await original<object>()), loadPicture: vi.fn() }))

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.mocked(loadPicture).mockImplementation(async (source) => source as never)
  vi.mocked(renderPoster).mockImplementation(async (poster) => ({
    path: `blob:${JSON.stringify(poster)}`,
    failedPictures: [],
  }))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  resetStandIns()
})

const show = (imageUrls: string[]) =>
  mount(GoodsPoster, {
    props: { info: { title: '苹果', imageUrls, convertedUrl: 'https://a.example' } },
    global: { stubs: { AppPopup: true } },
  })

it.each([
  ['none', ['/a.png'], '网络不可用，请检查网络后重试'],
  ['wifi', ['', ''], '商品图片还未加载完成，请稍后重试'],
] as const)(
  'with the network "%s" and the pictures %j, shows "%s" and hides the overlay',
  async (network, imageUrls, toastText) => {
    setStandIns({ network })
    const poster = show([...imageUrls])
    const drawn = poster.vm.createPoster()
    await nextTick()
    expect(loadingState).toMatchObject({ show: true, title: '正在生成海报', mask: true })
    await expect(drawn).rejects.toThrow('POSTER_')
    expect(toastState.text).toBe(toastText)
    expect(poster.emitted('fail')).toHaveLength(1)
    expect(loadingState.show).toBe(false)
  },
)

it('uses the next cover when one takes too long to load', async () => {
  vi.useFakeTimers()
  vi.mocked(loadPicture).mockImplementation(async (source) =>
    source === '/hangs.png' ? new Promise(() => {}) : (source as never),
  )
  const drawn = show(['/hangs.png', '/b.png']).vm.createPoster()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await drawn).toContain('/b.png')
})

it('draws the goods that the page has just set, and reuses the poster for the same goods', async () => {
  const poster = show(['/a.png'])
  void poster.setProps({ info: { title: '香蕉', imageUrls: ['/a.png'], convertedUrl: 'https://a.example' } })
  const first = await poster.vm.createPoster({ silent: true })
  expect(first).toContain('香蕉')
  expect(await poster.vm.createPoster()).toBe(first)
  expect(poster.emitted('success')).toEqual([[first]])
})
