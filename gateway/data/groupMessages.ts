import dayjs from 'dayjs'
import type { GroupMessage } from '@/pages/my/cloud-bill/officialGroupRequests'
import { remember } from '../state'
import { sources } from './cloudBilling'
import { type SampleGoods, searchGoods } from './goods'
import { bannerPicture } from './pictures'

/** The goods that the official groups write about. */
const promoted = searchGoods({ sort: 'sales-down' }).slice(0, 90)
const minute = 60_000
/** The first group starts with many messages. The second one writes a new message every few seconds. */
const initialCount = (roomId: number) => (roomId === 1 ? 2000 : 60)
const messageInterval = (roomId: number) => (roomId === 2 ? 4000 : 7 * minute)

const goodsText = (item: SampleGoods) =>
  `${item.shortTitle}\n券后${item.currentPrice}元，手慢无<br>领券下单：${item.goodsUrl}`
const picture = (item: SampleGoods, place: number) =>
  place % 4 ? item.image : bannerPicture('red-envelope', item.shortTitle ?? '', 300 + (place % 7) * 120)

/** The kinds of messages. They repeat every ten messages. */
const kinds: ((item: SampleGoods, place: number) => Partial<GroupMessage>)[] = [
  (item, place) => ({ msgType: 1, materialText: picture(item, place) }),
  (item) => ({ msgType: 0, materialText: goodsText(item), hasBuyButton: true }),
  (item, place) => ({ msgType: 1, materialText: picture(item, place) }),
  (item) => ({
    msgType: 0,
    materialText: `${goodsText(item)}\n${item.recommendReason || '喜欢的抓紧入'}`,
    hasBuyButton: true,
  }),
  (item) => ({
    msgType: 5,
    materialText: `${item.shortTitle}怎么选\n先看尺寸，再看材质\n领券：${item.goodsUrl}\n到手更省`,
    hasBuyButton: true,
  }),
  () => ({ msgType: 0, materialText: '<b>群公告</b>：晚上八点准时开抢，记得<font color="red">提前加购</font>～' }),
  (item) => ({
    msgType: 4,
    finderCover: bannerPicture('television', item.shortTitle ?? '', 900),
    finderNickname: '栗子好物',
  }),
  () => ({ msgType: 1, materialText: '/sample/video.webm' }),
  (item) => ({ msgType: 0, materialText: goodsText(item), hasBuyButton: true }),
  () => ({ msgType: 47 }),
]

function write(roomId: number, place: number, time: number): GroupMessage {
  const item = promoted[(Math.floor(place / 2) + roomId * 11) % promoted.length]!
  const { sourceMaterial } = sources.find(({ id }) => id === roomId)!
  return {
    msgId: roomId * 1_000_000 + place,
    msgTime: dayjs(time).format('YYYY-MM-DD HH:mm:ss'),
    allianceType: item.allianceType,
    originGoodsId: item.originGoodsId,
    sourceMaterial,
    convertType: 2,
    ...kinds[place % kinds.length]!(item, place),
  } as GroupMessage
}

/** Returns everything that a group has written until now, newest first. */
export const messagesOf = (id: unknown): GroupMessage[] => {
  const roomId = Number(id)
  if (!sources.some((source) => source.id === roomId)) return []
  const room = remember(`groupMessages${roomId}`, () => ({ from: Date.now(), messages: [] as GroupMessage[] }))
  const count = initialCount(roomId) + Math.floor((Date.now() - room.from) / messageInterval(roomId))
  for (let place = room.messages.length; place < count; place++) {
    const since = place - initialCount(roomId) + 1
    room.messages.push(write(roomId, place, room.from + since * (since > 0 ? messageInterval(roomId) : 7 * minute)))
  }
  return room.messages.toReversed()
}

/**
 * Returns the goods that a group wrote about on the day that was `daysAgo` days ago, each with the
 * group's messages about them.
 */
export const goodsOfDay = (roomId: unknown, daysAgo: number) => {
  const day = dayjs().subtract(daysAgo, 'day')
  const about = new Map<string, GroupMessage[]>()
  for (const message of messagesOf(roomId)) {
    if (message.msgType !== 0 || !message.hasBuyButton || !day.isSame(message.msgTime, 'day')) continue
    about.set(message.originGoodsId!, [...(about.get(message.originGoodsId!) ?? []), message])
  }
  return [...about].map(([id, messages]) => {
    const { couponAmount, ...item } = promoted.find(({ originGoodsId }) => originGoodsId === id)!
    const materialData = messages.map(({ msgId, materialText }) => ({ type: 0, msgId, content: materialText }))
    return { ...item, couponPrice: couponAmount, msgTime: messages[0]!.msgTime, materialData }
  })
}

/** Returns the messages of all groups that contain the keyword, newest first. */
export const messagesWith = (keyword: string) =>
  sources
    .slice(0, 12)
    .flatMap(({ id, name, roomType }) =>
      messagesOf(id)
        .filter(({ msgType, materialText }) => (msgType === 0 || msgType === 5) && materialText?.includes(keyword))
        .map(({ msgId, materialText, msgTime, sourceMaterial }) => {
          return { msgId, materialText, createTime: msgTime, roomId: id, roomType, roomName: name, sourceMaterial }
        }),
    )
    .sort((one, other) => String(other.createTime).localeCompare(String(one.createTime)))

/** A library of texts, pictures and videos, newest first. */
export const materialLibrary = () =>
  messagesOf(3)
    .filter(({ msgType }) => msgType < 2)
    .slice(0, 34)
    .map(({ msgId, msgTime, msgType, materialText }) => ({
      id: msgId,
      createTime: msgTime,
      contentType: msgType,
      content: materialText,
    }))
