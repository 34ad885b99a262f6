import dayjs from 'dayjs'
import type { UserMessage } from '@/pages/my/msg/messages'
import { remember } from '../state'
import { withdrawals } from './account'
import { regions } from './banners'
import { goods } from './goods'
import { ownOrders } from './orders'
import { ago } from './time'
import { team } from './users'

interface SampleMessage extends UserMessage {
  category: number
  createTime: string
  isRead?: boolean
}

export const categoryNames = ['优惠消息', '违规消息', '粉丝消息', '收益消息', '奖励消息', '官方公告']

const page = (route: string) => ({ type: 0, data: { route } })

/** A message about goods whose price has dropped. */
const priceDrop = (place: number): Omit<SampleMessage, 'createTime'> => {
  const item = goods[(place * 7) % goods.length]!
  const route = `/pages/goods/detail?id=${item.originGoodsId}&platform=${item.allianceType}`
  return {
    category: 0,
    name: '降价宝贝',
    content: item.title,
    functionContent: JSON.stringify({ route, extra: item.image, price: item.currentPrice }),
    contentMap: page(route),
  }
}

/** Banners that cover every kind of jump. */
const offers = [0, 6, 12, 13, 15, 16, 18, 20, 34].flatMap((region) => regions[region] ?? [])
const offer = (place: number): Omit<SampleMessage, 'createTime'> => {
  const banner = offers[place % offers.length]!
  const [name = '', content = ''] = (banner.name ?? '').split(' ')
  return {
    category: 0,
    name,
    content: `${content}，数量有限，先到先得。\n下单前记得先领券。`,
    // The height of a picture in a message.
    imageUrl: banner.imageUrl?.replace(/height=\d+/, 'height=420'),
    contentMap: banner,
  }
}

const notices = [
  {
    name: '春节期间提现安排',
    content: '<p>春节期间提现照常申请，<b>节后第一个工作日</b>统一打款。</p><p>感谢理解，祝新年快乐！</p>',
  },
  {
    name: '关于比价订单的说明',
    content:
      '比价订单由平台判定，返利会降低。\n下单前请从栗舟重新打开商品，不要先在其他渠道比较。\n点击本页查看平台规则。',
    contentMap: {
      type: 4,
      name: '比价说明',
      data: { link_type: 0, url: '/html/static-page/pages/pinduoduobijiashuoming/pinduoduobijiashuoming.html' },
    },
  },
  { name: '唯品会返利恢复', content: '唯品会返利已恢复正常，点击本页前往唯品会。', contentMap: { name: '唯品会' } },
  { name: '请勿在群内发布虚假优惠', content: '近期发现有用户在微信群发布虚假优惠信息，情节严重的将冻结账户。' },
]

const first = (): SampleMessage[] => {
  const invalid = ownOrders.filter(({ status }) => status === 2)
  const settled = ownOrders.filter(({ settlementTime }) => settlementTime)
  return [
    ...Array.from({ length: 24 }, (_, place) => ({
      ...priceDrop(place),
      createTime: ago({ days: Math.floor(place / 3), hours: place % 3 }),
    })),
    ...Array.from({ length: 24 }, (_, place) => ({
      ...offer(place),
      createTime: ago({ days: Math.floor(place / 2), minutes: 40 }),
    })),
    ...invalid.slice(0, 6).map(({ orderNo, expirationTime }) => ({
      category: 1,
      name: '订单存在异常',
      content: `订单${orderNo}使用了平台不返利的优惠，本单没有返利。`,
      createTime: expirationTime!,
      contentMap: page('/pages/my/order'),
    })),
    ...team.slice(0, 30).map(({ nickname, mobile, createTime }) => ({
      category: 2,
      name: nickname,
      content: `恭喜您成功邀请新用户${mobile.slice(0, 3)}****${mobile.slice(-4)}`,
      createTime,
      contentMap: page('/pages/my/team/index'),
    })),
    ...settled.slice(0, 24).map(({ estimatedMoney, goodsTitle, settlementTime }) => ({
      category: 3,
      name: '收益到账',
      content: `“${goodsTitle}”的返利${estimatedMoney}元已到账。`,
      createTime: settlementTime!,
      contentMap: page('/pages/my/income/index'),
    })),
    ...withdrawals().map(({ amount, createTime }) => ({
      category: 4,
      name: '带货赛马奖励',
      content: `恭喜您获得现金奖励${Math.ceil(amount / 50)}元，已放入您的钱包。`,
      createTime,
      contentMap: { type: 3, data: { marketingType: 3, activityId: 1 } },
    })),
    ...notices.map((notice, place) => ({ ...notice, category: 5, createTime: ago({ days: place * 4, hours: 2 }) })),
  ]
    .sort((a, b) => a.createTime.localeCompare(b.createTime))
    .map((message, place) => ({ ...message, id: 9000 + place, isRead: dayjs().diff(message.createTime, 'day') > 1 }))
}

/** The user's messages, newest first. While the user is using the app, a new one arrives every minute. */
export function messages(): SampleMessage[] {
  const all = remember('messages', () => ({ list: first().reverse(), latest: Date.now() }))
  if (Date.now() - all.latest > 60_000) {
    all.latest = Date.now()
    const place = all.list.length
    all.list.unshift({ ...(place % 2 ? priceDrop : offer)(place), id: 9000 + place, createTime: ago({}) })
  }
  return all.list
}
