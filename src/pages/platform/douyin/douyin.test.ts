import { expect, it, vi } from 'vitest'
import type { PosterNode } from '@/common/poster'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { liveRooms } from '../../../../gateway/data/liveRooms'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { buttonOf, tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import type { DouyinLiveRoom } from './liveRooms'
import { roomPoster } from './roomPoster'

type Query = { queryParams: Record<string, unknown>; currentPage?: number }
const conversion = '/api/convertLink/platformLinkConversion'
const room = liveRooms[0]!

it('searches live rooms by name in the current category, and in those that are chosen later', async () => {
  const requests = watchRequest<Query>('/api/roz/douYin/queryLiveStreamingList')
  const [first, second] = [...new Set(liveRooms.map(({ categoryId }) => categoryId))]
  const [, other] = [...new Set(liveRooms.map(({ product_category }) => product_category[0]!))]
  const screen = await openPage('/pages/platform/dy', {}, { signedIn: true })
  await tapButton(screen, '直播')
  await tapButton(screen, other!)
  await waitForText(screen, `小满的${other}直播间`)
  requests()

  await screen.get('input[type=search]').setValue('阿栗')
  await screen.get('.platform-search').trigger('submit')
  await vi.waitFor(() => expect(screen.text()).not.toContain(`小满的${other}直播间`))
  await waitForText(screen, `阿栗的${other}直播间`)
  await tapButton(screen, room.product_category[0]!)
  await waitForText(screen, `阿栗的${room.product_category[0]}直播间`)
  expect(
    requests()
      .filter(({ currentPage }) => currentPage === 1)
      .map(({ queryParams }) => queryParams),
  ).toEqual([
    { categoryId: second, roomName: '阿栗' },
    { categoryId: first, roomName: '阿栗' },
  ])
})

it('opens a live room and its goods in Douyin, and keeps all 19 digits of their ids', async () => {
  const converted = watchRequest(conversion)
  const screen = await openPage(
    '/pages/platform/dy-store',
    { name: room.author_name, categoryId: room.categoryId },
    { signedIn: true },
  )
  await tapButton(screen, '进入抖音直播间')
  await tapButton(screen, '进入抖音直播间')
  await vi.waitFor(() => expect(handedOver).toEqual([expect.stringMatching(/^snssdk1128:/)]))
  await screen.get('article').trigger('click')
  await vi.waitFor(() => expect(handedOver).toHaveLength(2))
  const goods = room.douYinSelectedGoodsRespList[0]!
  expect(goods.product_id).toMatch(/^\d{19}$/)
  const request = { param: room.buyin_id, allianceType: 'DOUYIN', paramType: 4 }
  expect(converted()).toEqual([request, { ...request, productId: goods.product_id }])
})

it('opens a live room as a web page if Douyin is not installed', async () => {
  setStandIns({ missingApps: ['snssdk1128'] })
  const screen = await openPage(
    '/pages/platform/dy-store',
    { name: room.author_name, categoryId: room.categoryId },
    { signedIn: true },
  )
  await tapButton(screen, '进入抖音直播间')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/webview/index'))
})

it('offers to retry when a live room fails to load', async () => {
  sample.set({ failures: { '/api/roz/douYin/queryDouYinDetails': { status: 502 } } })
  const screen = await openPage('/pages/platform/dy-store', { name: room.author_name })
  await vi.waitFor(() => expect(buttonOf(screen, '重新加载')).toBeDefined())
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await waitForText(screen, '今日直播间好物')
  // A guest has no link to share, and has to sign in first.
  await screen.get('[aria-label=分享]').trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
})

function textsOf(node: PosterNode): string[] {
  if (node.type === 'text') return [node.text]
  if (node.type === 'picture') return [String(node.source)]
  return node.type === 'box' ? node.children.flatMap(textsOf) : []
}

it.each<[string, DouyinLiveRoom, string[], goods: number, isLive: boolean]>([
  [
    'many goods',
    { ...room, is_live: 1, fans_num: 123_456, goodsNum: 40 },
    ['12.35万人在线围观', '实时共40款好货'],
    3,
    true,
  ],
  ['nothing but a name', { author_name: '小满', fans_num: 9999 }, ['9999人在线围观', '实时共0款好货'], 0, false],
])('draws the poster of a room with %s', (_, info, texts, goods, isLive) => {
  const drawn = textsOf(
    roomPoster({ ...info, douYinSelectedGoodsRespList: info.goodsNum ? Array(5).fill({}) : null }, 'https://a.example'),
  )
  expect(drawn).toEqual(expect.arrayContaining(texts))
  expect(drawn.filter((text) => text === '直播间价')).toHaveLength(goods)
  expect(drawn.some((text) => text.endsWith('/live.png'))).toBe(isLive)
})

it('ranks goods by commission, starts each period with the first category, and ignores a blank keyword', async () => {
  const rankingRequests = watchRequest('/api/goods/hdk/find/rankList')
  const screen = await openPage('/pages/platform/dy-commission-rank', {}, { signedIn: true })
  await tapButton(screen, '美妆日化')
  await screen.get('input[type=search]').setValue('  ')
  await screen.get('.search-input').trigger('submit')
  await tapButton(screen, '近7日榜')
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  const first = { page: 1, size: 10 }
  expect(rankingRequests().filter(({ page }) => page === 1)).toEqual([
    { ...first, timeEnum: 1, categoryEnum: 1 },
    { ...first, timeEnum: 1, categoryEnum: 3 },
    { ...first, timeEnum: 1, categoryEnum: 3 },
    { ...first, timeEnum: 2, categoryEnum: 1 },
  ])

  const conversionRequests = watchRequest(conversion)
  await tapButton(screen, '复制链接')
  await vi.waitFor(() => expect(standIns.clipboard).toContain('复制打开抖音'))
  await tapButton(screen, '立即购买')
  await tapButton(screen, '立即购买')
  await vi.waitFor(() => expect(handedOver).toHaveLength(1))
  expect(conversionRequests()).toEqual(
    Array(2).fill({ param: expect.stringMatching(/^\d{19}$/), allianceType: 'DOUYIN', paramType: 6 }),
  )

  await screen.get('input[type=search]').setValue('没有这样的商品')
  await screen.get('.search-input').trigger('submit')
  await waitForText(screen, '暂无榜单商品')
})
