import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import * as convertLink from '@/common/service/convertLink'
import * as goodsDetail from '@/common/service/goodsDetail'
import * as files from '@/platform/files'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

// Unit tests have no canvas.
vi.mock('@/components/poster/goodsPoster', async (original) => ({
  ...(await original<object>()),
  drawGoodsPoster: async ({ qrCodeUrl }: GoodsItem) => `blob:poster#${qrCodeUrl}`,
}))

const customCopywriting = vi.hoisted(() => vi.fn(async () => ''))
vi.mock('@/common/materials/customCopywriting', () => ({ customCopywriting }))

const douyin = searchGoods({ platform: 'DOUYIN' })[0]!

const open = ({ originGoodsId: id, allianceType: platform }: GoodsItem) =>
  openPage('/pages/goods/share', { id, platform }, { signedIn: true })
const tap = async (screen: VueWrapper, text: string) => {
  // A second tap within a second would be ignored.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 2000)
  hideToast()
  await screen
    .findAll('button, [role=checkbox]')
    .find((button) => button.text() === text || button.attributes('aria-label') === text)!
    .trigger('click')
}

beforeEach(() => setStandIns({ clipboard: '' }))

test('shares the poster, and copies the text with the lines and changes that the user has made', async () => {
  const screen = await open(douyin)
  await waitForText(screen, `分享赚¥${douyin.shareEarnings}`)
  const text = screen.get<HTMLTextAreaElement>('textarea')
  expect(text.element.value).toMatch(new RegExp(`^🔸${douyin.title}\n[^]+\n【下单链接】.+&share=1$`))

  await screen.findAll('[role=checkbox]').at(-1)!.trigger('click')
  expect(text.element.value).toMatch(/\n【邀请码】LZ8001$/)
  await text.setValue('自己写的 <3 <4')
  await tap(screen, '复制文案')
  await waitForText(screen, '已复制文案')
  expect(standIns.clipboard).toBe('自己写的 <3 <4')

  await tap(screen, '微信')
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^share:\/\/wechat/))
  expect(decodeURIComponent(handedOver.at(-1)!).match(/file=/g)).toHaveLength(1)

  await tap(screen, '选择海报')
  await tap(screen, '微信')
  await waitForText(screen, '请选择要分享的图片')
})

test("does not put the goods' own QR code on the poster, because it names no user", async () => {
  vi.spyOn(convertLink, 'platformLinkConversion').mockResolvedValueOnce({ data: { convertedUrl: 'https://a.cn/mine' } })
  const screen = await open(douyin)
  await waitForText(screen, `分享赚¥${douyin.shareEarnings}`)
  await tap(screen, '微信')
  await vi.waitFor(() => expect(decodeURIComponent(handedOver.at(-1) ?? '')).toMatch(/poster#undefined$/))
})

test("shows the goods before the operators' text has loaded, which then doesn't overwrite what the user has typed", async () => {
  let answer = (_: string) => {}
  customCopywriting.mockReturnValueOnce(
    new Promise((done) => {
      answer = done
    }),
  )
  const screen = await open(douyin)
  const text = screen.get<HTMLTextAreaElement>('textarea')
  await vi.waitFor(() => expect(text.element.value).toContain(douyin.title))
  expect(screen.findAll('img[alt^=图片]')).not.toHaveLength(0)
  await text.setValue('自己写的')
  answer('运营写的')
  await flushPromises()
  expect(text.element.value).toBe('自己写的')
  await screen.findAll('[role=checkbox]').at(-1)!.trigger('click')
  expect(text.element.value).toMatch(/^运营写的\n/)
})

test('shares nothing if the goods failed to load, and loads them again with the next tap', async () => {
  sample.set({ failures: { '/api/convertLink/platformLinkConversion': 500 } })
  const screen = await open(douyin)
  await waitForText(screen, '商品信息加载失败')
  expect(screen.get<HTMLTextAreaElement>('textarea').element.value).toBe('')
  await tap(screen, '微信')
  await waitForText(screen, '商品信息加载失败，请重试')
  expect(handedOver).toEqual([])

  sample.set({ failures: {} })
  await tap(screen, '微信')
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^share:\/\/wechat/))
})

test('copies the text of goods without pictures, and says why they cannot be shared', async () => {
  const goods = { ...douyin, image: undefined, imageUrls: undefined }
  vi.spyOn(goodsDetail, 'getGoodsDetail').mockResolvedValueOnce({ data: goods })
  const screen = await open(douyin)
  await waitForText(screen, `分享赚¥${douyin.shareEarnings}`)
  await tap(screen, '复制文案')
  await waitForText(screen, '已复制文案')
  expect(standIns.clipboard).toContain(douyin.title)
  await tap(screen, '微信')
  await vi.waitFor(() => expect(toastState.text).toBe('暂无图片'))
  expect(handedOver).toEqual([])
})

test('shows a toast if a picture cannot be saved', async () => {
  const screen = await open(douyin)
  await waitForText(screen, `分享赚¥${douyin.shareEarnings}`)
  vi.spyOn(files, 'getImageInfo').mockRejectedValueOnce(new Error('offline'))
  await tap(screen, '选择图片1')
  await tap(screen, '保存图片')
  await waitForText(screen, '保存失败')
})

test("adds the command to the text for Taobao goods, and removes that line when the operators' text loads late", async () => {
  let answer = (_: string) => {}
  customCopywriting.mockResolvedValueOnce('').mockReturnValueOnce(new Promise((done) => (answer = done)))
  const screen = await open(searchGoods({ platform: 'TAOBAO' })[0]!)
  const text = screen.get<HTMLTextAreaElement>('textarea').element
  await vi.waitFor(() => expect(text.value).toMatch(/💫复制8\$\w+\$/))
  answer('运营写的 8$x$')
  await vi.waitFor(() => expect(text.value).toBe('运营写的 8$x$'))
})

test('converts JD goods with their coupon, and repeats a failed request when the user comes back', async () => {
  const path = '/api/convertLink/platformLinkConversion'
  sample.set({ failures: { [path]: 500 } })
  const jd = searchGoods({ platform: 'JD', filter: ({ couponLink }) => couponLink })[0]!
  const screen = await open(jd)
  await waitForText(screen, '商品信息加载失败')
  sample.set({ failures: {} })
  const converted = watchRequest<{ param: string }>(path)
  await nav.push('/pages/standard/index')
  await nav.back()
  await vi.waitFor(() => expect(screen.get<HTMLTextAreaElement>('textarea').element.value).toContain(jd.title))
  expect(converted()[0]!.param).toBe(`${location.origin}${jd.goodsUrl}-${location.origin}${jd.couponLink}`)
})
