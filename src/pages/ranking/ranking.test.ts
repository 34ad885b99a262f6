import type { VueWrapper } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { saveMediaToAlbum } from '@/common/phone/album'
import { writeClipboard } from '@/platform/clipboard'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { sentByWechat } from '../../../gateway/data/cloudBilling'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import type { GroupMaterialMessage } from './rankingRequests'

vi.mock('@/common/phone/album')
vi.mock('@/platform/clipboard')

afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const rows = (screen: VueWrapper) => screen.findAll('.van-swipe-item:not([inert]) .goods-row')

test('requests each ranking once, with its own parameters', async () => {
  const requests = watchRequest<{ queryParams: object; requestId: number }>('/api/roz/taoBao/queryHotSalesRanking')
  const screen = await openPage('/pages/ranking/index', {}, { signedIn: true })
  const loaded = () => vi.waitFor(() => expect(rows(screen).length).toBeGreaterThan(0))
  const visits: [string[], object | undefined][] = [
    [[], { platformType: 0, rankingType: 1, goodsType: 0 }],
    [['热推榜'], { platformType: 0, rankingType: 3 }],
    [['抖音'], { platformType: 3, rankingType: '', goodsType: 0 }],
    [['快手'], { platformType: 5, rankingType: 0, goodsType: 1524 }],
    [['女装'], { platformType: 5, rankingType: 0, goodsType: 1582 }],
    // The platform shows the ranking that was open before.
    [['淘宝'], undefined],
  ]
  for (const [taps, params] of visits) {
    for (const name of taps) await tapButton(screen, name)
    await loaded()
    expect(requests()).toEqual(params ? [{ requestId: 1, pageSize: 10, queryParams: params }] : [])
  }
  expect(buttonOf(screen, '热推榜')?.attributes('aria-pressed')).toBe('true')
})

test('reloads the ranking of a category after a failure, and adds the materials after a login', async () => {
  sample.set({ failures: { '/api/goodsDetail/getHotSalesRanking': 500 } })
  const requests = watchRequest('/api/goodsDetail/getHotSalesRanking')
  const screen = await openPage('/pages/ranking/single', { platform: 'JD', id: 7, subdivisionId: 3, title: '美妆' })
  await waitForText(screen, '加载失败')
  sample.reset()
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(screen.findAll('.ranked-row').length).toBeGreaterThan(3))
  expect(screen.text()).toContain('美妆热卖榜')
  expect(requests()[0]).toEqual({ allianceType: 'JD', id: '7', subdivisionId: '3' })

  expect(screen.find('[aria-label=复制文案]').exists()).toBe(false)
  signIn()
  await vi.waitFor(() => expect(screen.find('[aria-label=复制文案]').exists()).toBe(true))
  expect(requests()).toEqual([])
})

test('saves the pictures of a material only if its text was copied', async () => {
  const screen = await openPage('/pages/ranking/single', { platform: 'JD' }, { signedIn: true })
  const copy = (index: number) => screen.findAll('[aria-label=复制文案]')[index]!.trigger('click')
  await vi.waitFor(() => expect(screen.findAll('[aria-label=复制文案]').length).toBeGreaterThan(1))
  vi.mocked(writeClipboard).mockRejectedValueOnce(new Error('Not allowed'))
  await copy(0)
  await vi.waitFor(() => expect(toastState.text).toBe('复制失败'))
  expect(saveMediaToAlbum).not.toHaveBeenCalled()

  vi.mocked(saveMediaToAlbum).mockRejectedValueOnce(new Error('Not saved'))
  await copy(1)
  await vi.waitFor(() => expect(toastState.text).toBe('成功保存2张'))
  expect(writeClipboard).toHaveBeenLastCalledWith(expect.stringMatching(/领券下单：!\w+!$/))
})

test('replaces the button for the current month with the chosen month', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-31T12:00:00') })
  const requests = watchRequest<{ queryParams: object }>('/api/goodsOrderRanking/getSalesRanking')
  const screen = await openPage('/pages/ranking/issue', {}, { signedIn: true })
  await screen.get('[aria-label=选择月份]').trigger('click')
  for (const name of ['2026年11月', '昨日', '11月']) {
    await tapButton(screen, name)
    await vi.waitFor(() => expect(screen.findAll('.goods-row').length).toBeGreaterThan(0))
  }
  expect(requests().map(({ queryParams }) => queryParams)).toEqual(
    [0, 5, 1, 5].map((rankingTimeRange) => ({ rankingType: 0, rankingTimeRange })),
  )
  await screen.get('[aria-label=选择月份]').trigger('click')
  expect(buttonOf(screen, '2026年11月')?.attributes('aria-pressed')).toBe('true')
})

const item = searchGoods({ platform: 'JD' })[0]!
const openMaterials = async () => {
  const screen = await openPage(
    '/pages/ranking/material',
    { id: item.originGoodsId, platform: 'JD' },
    { signedIn: true },
  )
  await vi.waitFor(() => expect(screen.findAll('.material-card').length).toBeGreaterThan(0))
  return screen
}

test('posts a material once with the user’s own link, even if its button is tapped again', async () => {
  const screen = await openMaterials()
  await tapButton(screen.get('.material-card'), '一键发圈')
  await vi.waitFor(() => expect(maskedLoading()).toBeDefined())
  await tapButton(screen.get('.material-card'), '一键发圈')
  await vi.waitFor(() => expect(toastState.text).toBe('发送成功'))
  expect(sentByWechat()).toEqual([
    { content: [expect.stringMatching(/领券下单：!\w+!$/)], imgList: [expect.any(String)], goods: [], commentList: [] },
  ])
})

test('posts nothing while a platform in the text is not authorised', async () => {
  sample.set({ refusedPlatforms: ['VIP'] })
  const screen = await openMaterials()
  await tapButton(screen.get('.material-card'), '一键发圈')
  await waitForText(screen, '唯品会')
  expect(sentByWechat()).toEqual([])
})

test('sends the text and each picture to a group', async () => {
  const screen = await openMaterials()
  await tapButton(screen.get('.material-card'), '一键发群')
  await waitForText(screen, '选择目标群')
  await tapButton(screen, '确认')
  expect(toastState.text).toBe('请选择目标群')
  await screen.findAll('.van-radio')[0]!.trigger('click')
  await tapButton(screen, '确认')
  await vi.waitFor(() => expect(sentByWechat()).toHaveLength(1))
  const common = {
    sourceMaterial: 1,
    allianceType: 'JD',
    originGoodsId: item.originGoodsId,
    convertType: 2,
  } satisfies GroupMaterialMessage
  expect(sentByWechat()[0]).toEqual({
    targetChartRoomId: expect.any(String),
    content: [
      {
        ...common,
        messageType: 0,
        msgId: `${item.originGoodsId}0`,
        content: expect.stringContaining(item.shortTitle!),
      },
      { ...common, messageType: 1, content: expect.any(String) },
    ],
  })
})
