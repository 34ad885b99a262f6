import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { loadingState } from '@/router/loading'
import GoodsPoster from './goods-poster.vue'

const toast = vi.hoisted(() => vi.fn())
vi.mock('@/router/toast', () => ({ toast, hideToast: vi.fn() }))

afterEach(resetStandIns)

it.each([
  ['none', ['/a.png'], '网络不可用，请检查网络后重试'],
  ['wifi', ['', ''], '商品图片还未加载完成，请稍后重试'],
] as const)('with network "%s" and the pictures %j it says "%s" and leaves no overlay', async (network, imageUrls, words) => {
  setStandIns({ network })
  const poster = mount(GoodsPoster, {
    props: { info: { imageUrls: [...imageUrls], convertedUrl: 'https://a.example' } },
    global: { stubs: { AppPopup: true } },
  })
  const drawn = poster.vm.createPoster()
  expect(loadingState).toMatchObject({ show: true, title: '正在生成海报', mask: true })
  await expect(drawn).rejects.toThrow('POSTER_')
  expect(toast).toHaveBeenLastCalledWith(words)
  expect(poster.emitted('fail')).toHaveLength(1)
  expect(loadingState.show).toBe(false)
})
