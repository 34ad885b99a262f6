import { readdirSync } from 'node:fs'
import { goods } from '../gateway/data/goods'
import { liveRooms } from '../gateway/data/liveRooms'
import { ownOrders } from '../gateway/data/orders'
import type { SampleState } from '../gateway/state'
import { type PageRoute, pageTable } from '../src/router/pageTable'
import type { QueryInput } from '../src/router/types'

/** How `everyPage.ts` opens a page. */
export interface Visit {
  route: PageRoute
  /** Values that begin with "/sample/" get the app's own host. */
  query?: QueryInput
  /** A state of the sample gateway that the page needs. */
  sample?: Partial<SampleState>
  /** Prepares what else the page needs. Runs in the browser. */
  before?: () => unknown
  /** The page that shows instead, if this one closes or moves on by itself. */
  leadsTo?: PageRoute
  /** The page that shows instead while the phone is offline. */
  leadsOffline?: PageRoute
  /** The back key does nothing on this page, because the page has its own button for that. */
  holds?: boolean
}

const item = goods.find(({ allianceType }) => allianceType === 'JD')!
const secondHand = goods.find(({ allianceType }) => allianceType === 'XY')!
export const goodsToShare = { id: item.originGoodsId, platform: item.allianceType }
const recognised = JSON.stringify({ status: 'success', link: item.title, goodsList: [item] })

/** What each page needs to open as it does in the app. Pages that need nothing have no entry. */
const visits: Partial<Record<PageRoute, Omit<Visit, 'route'>>> = {
  'pages/full-screen/auth': { query: { platform: 'TAOBAO' } },
  'pages/full-screen/box': {
    query: { data: JSON.stringify({ title: '更多优惠', popWinList: [{ name: '分类', imageUrl: item.image }] }) },
  },
  'pages/full-screen/goods': { query: { data: recognised } },
  'pages/full-screen/hot-update': { leadsTo: 'pages/home/index' },
  'pages/full-screen/update': {
    sample: { update: { isForceUpdate: 1 } },
    leadsOffline: 'pages/home/index',
    holds: true,
  },
  'pages/goods/detail': { query: goodsToShare },
  'pages/goods/gov-subsidy-region': { query: goodsToShare },
  'pages/goods/share': { query: goodsToShare },
  'pages/home/custom-page': { query: { id: 1 } },
  'pages/platform/pdd-yjfb': { leadsTo: 'pages/webview/index', leadsOffline: 'pages/platform/pdd-yjfb' },
  'pages/platform/dy-store': { query: { name: liveRooms[0]!.author_name, categoryId: liveRooms[0]!.categoryId } },
  'pages/platform/dy-recommend': { query: { productId: item.originGoodsId } },
  'pages/platform/xy-share': { query: { id: secondHand.originGoodsId, platform: 'XY' } },
  'pages/platform/lj-bill-detail': { query: { withdrawNo: 'TX25' } },
  'pages/platform/wljh-detail': { query: { id: 100, allianceType: 'TAOBAO' } },
  'pages/life/transfer': { query: { id: 1 } },
  'pages/horse-race/index': { query: { activityId: 2 }, leadsOffline: 'pages/home/index' },
  'pages/horse-race/rule': { query: { activityId: 1 } },
  'pages/super-red-race/index': { query: { activityId: 1 }, leadsOffline: 'pages/home/index' },
  'pages/super-red-race/rule': { query: { activityId: 1 } },
  'pages/sprint-activity/index': { query: { activityId: 1 }, leadsOffline: 'pages/home/index' },
  'pages/sprint-activity/rule': { query: { activityId: 1 } },
  'pages/sprint-activity/fan-detail': { query: { activityId: 1 } },
  'pages/life/dine-and-dash/detail': { query: { planId: '330100-1-1' } },
  'pages/life/dine-and-dash/order-detail': { query: { signupId: '9038' } },
  'pages/login/bind-mobile': { before: () => window.lizhou.beginLogin() },
  'pages/login/code': { before: () => window.lizhou.beginLogin() },
  'pages/verification-code/index': { holds: true },
  'pages/my/cloud-bill/goods-preview': { query: { roomId: 1, sourceMaterial: 1 } },
  'pages/my/cloud-bill/wx-group': { query: { roomId: 2, roomType: 2, sourceMaterial: 1 } },
  'pages/my/cloud-bill/wx-moment': { query: { wxId: 1 } },
  'pages/my/order-detail': { query: { param: JSON.stringify({ ...ownOrders[0], type: 1 }) } },
  'pages/my/msg/detail': { query: { id: '9000' } },
  'pages/my/msg/list': { query: { category: '0', name: '优惠消息' } },
  'pages/my/team/fans-detail': { query: { id: '810001' } },
  'pages/my/goods/bill-add': { query: { id: '3' } },
  'pages/my/goods/bill-edit': { query: { id: '3' } },
  'pages/my/goods/share-detail': { query: { id: '3' } },
  'pages/mid-page/editor': { query: { templateId: 5 }, leadsOffline: 'pages/home/index' },
  'pages/mid-page/preview': { leadsTo: 'pages/mid-page/index' },
  'pages/mid-page/result': { query: { id: 1 }, leadsTo: 'pages/mid-page/preview', leadsOffline: 'pages/home/index' },
  'pages/my/upload-avatar': { query: { imgFilePath: '/static/images/common/avatar.png' } },
  'pages/ranking/material': { query: goodsToShare },
  'pages/ranking/single': {
    query: { platform: item.allianceType, subdivisionId: item.subdivisionId, title: item.category },
  },
  'pages/video/index': { query: { url: '/sample/video.webm' } },
  'pages/webview/alipay': { query: { url: '/sample/venue' } },
  'pages/webview/auto': { query: { url: '/sample/venue' } },
  'pages/webview/index': { query: { url: '/sample/venue' } },
  'pages/webview/native': { query: { url: '/sample/venue' } },
  'pages/webview/vov-plus': { query: { url: '/sample/cloud-console' } },
}

const files = readdirSync('src/pages', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.vue') && !file.includes('/component/'))
  .map((file) => `pages/${file.slice(0, -'.vue'.length)}`)

/** Every page. If one has only a file or only a row in the page table, it can't be opened, and its test says so. */
export const allPages: readonly Visit[] = ([...new Set([...Object.keys(pageTable), ...files])] as PageRoute[])
  .sort()
  .map((route) => ({ route, ...visits[route] }))
