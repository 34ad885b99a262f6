import { expect, test, vi } from 'vitest'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { searchGoods } from '../../../../gateway/data/goods'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { buttonOf, tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

// The test environment has no canvas.
vi.mock('@/components/poster/goodsPoster', async (original) => ({
  ...(await original<object>()),
  drawGoodsPoster: async () => 'blob:poster',
}))

test('the channel remembers the subcategory of each category, and offers to retry if the categories fail to load', async () => {
  const categoriesPath = '/api/roz/xianyu/queryCategoryListV2'
  sample.set({ failures: { [categoriesPath]: 500 } })
  const requests = watchRequest<{ queryParams: object }>('/api/roz/xianyu/querySearchGoods')
  const screen = await openPage('/pages/platform/xy', {}, { signedIn: true })
  await waitForText(screen, '重新加载')
  expect(requests()).toEqual([])

  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  const [category, other, undivided] = screen
    .findAll('.category-tabs [role=tab]')
    .map((each) => each.text()) as string[]
  const part = screen.findAll('.parts button')[2]!.text()
  await tapButton(screen, part)
  await tapButton(screen, undivided!)
  expect(screen.find('.parts').exists()).toBe(false)
  await tapButton(screen, other!)
  await tapButton(screen, category!)
  expect(requests().map(({ queryParams }) => queryParams)).toEqual([
    { categoryName: category, subCategoryName: expect.any(String) },
    { categoryName: category, subCategoryName: part },
    { categoryName: undivided },
    { categoryName: other, subCategoryName: expect.any(String) },
    { categoryName: category, subCategoryName: part },
  ])

  await tapButton(screen, '活动')
  await tapButton(screen, '复制文案')
  await vi.waitFor(() => expect(toastState.text).toBe('已复制到剪切板'))
  expect(standIns.clipboard).toMatch(/^￥\w+￥/)
})

const item = searchGoods({ platform: 'XY' })[0]!
const openShare = (id = item.originGoodsId) =>
  openPage('/pages/platform/xy-share', { id, platform: 'XY' }, { signedIn: true })

test('shares the chosen pictures with the poster, or a card whose link contains the id encoded twice', async () => {
  setStandIns({ clipboard: '' })
  const screen = await openShare(item.goodsUrl)
  await vi.waitFor(() => expect(screen.find('[aria-label=选择图片2]').exists()).toBe(true))
  for (const picture of ['图片1', '图片2']) await screen.get(`[aria-label=选择${picture}]`).trigger('click')
  await tapButton(screen, '微信')
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^share:\/\/wechat/))
  expect(standIns.clipboard).toContain(
    `【${item.title}】\n【价格】${item.currentPrice}元\n--------------\n【闲鱼口令】\n￥`,
  )
  const files = () => decodeURIComponent(handedOver.at(-1)!).match(/file=/g)
  expect(files()).toHaveLength(3)

  const shortened = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  await tapButton(screen, '快捷链接')
  expect(buttonOf(screen, '复制文案')).toBeUndefined()
  await screen.get('input[placeholder=请输入标题]').setValue('自己写的')
  await tapButton(screen, '朋友圈')
  await vi.waitFor(() => expect(decodeURIComponent(handedOver.at(-1)!)).toContain('自己写的'))
  expect(shortened()[0]!.url).toMatch(/\/pages\/goods\/detail-kz\?kzCode=\w+&id=%252Fsample%252F/)
})

test('nothing can be shared after a failed load, until the user retries it', async () => {
  sample.set({ failures: { '/api/convertLink/platformLinkConversion': 500 } })
  const screen = await openShare()
  await waitForText(screen, '重新加载')
  expect(buttonOf(screen, '微信')).toBeUndefined()
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(buttonOf(screen, '微信')).toBeTruthy())
  await nav.back()
})
