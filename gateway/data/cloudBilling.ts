import dayjs from 'dayjs'
import type { MomentSource } from '@/common/service/wechatMoments'
import type { Fields } from '../family'
import { remember } from '../state'
import { avatarPicture } from './pictures'
import { ago, ahead } from './time'

/** The cloud device and all that is set up on it. */
export const device = () =>
  remember('cloudDevice', () => ({
    id: 301,
    deviceId: 301,
    bindId: 301,
    expiredTime: ahead({ days: 46 }),
    online: 1,
    onlineTime: 187_200,
    wxNickname: '栗子的小助手',
  }))

const roomNames = ['宝妈省钱群', '同事拼单群', '零食分享群', '小区好物群', '大学室友群', '健身打卡群', '养猫人互助群', '家人群']
export const contacts = roomNames.map((roomName, place) => ({
  id: place + 1,
  roomId: `4900${place}@chatroom`,
  roomName,
  roomAvatar: avatarPicture(`room${place}`),
  roomVersion: 1,
  roomOwner: 'lizi_tongxue',
  memberCount: 40 + place * 37,
  isLeader: place % 3 === 0,
}))
export const sources = ['综合好价精选', '零食专场', '母婴专场', '家清日用', '大牌美妆', '数码家电'].map((name, place) => ({
  id: place + 1,
  name,
  avatar: avatarPicture(`source${place}`),
  roomType: 1 + (place % 3),
  sourceMaterial: 1,
  lastMessageTime: ago({ minutes: 7 + place * 23 }),
}))
export const momentSources = ['好价精选', '母婴好物', '美妆情报'].map((wxName, place): MomentSource => {
  const avatar = avatarPicture(`source${place}`)
  const lastMessageTime = ago({ hours: 1 + place })
  return {
    id: place + 1,
    wxId: place + 1,
    wxName,
    wxAvatar: avatar,
    name: wxName,
    avatar,
    lastMessageTime,
    // The operators have named only the first.
    ...(!place && { customName: `${wxName}（官方）`, customDesc: '全天好价，人工精选' }),
    roomDesc: '每天更新二十条',
    createTime: dayjs().subtract(30, 'day').valueOf(),
    updateTime: dayjs(lastMessageTime).valueOf(),
  }
})

export const setup = () =>
  remember('cloudSetup', () => ({
    orderGroups: contacts.slice(0, 4).map(({ id, roomId, roomName, roomAvatar }, place): Fields => {
      const source = place < 3 ? sources[place] : undefined
      return {
        id,
        roomId,
        roomName,
        roomAvatar,
        enabled: Number(place < 2),
        bindSourceRoomId: source ? String(source.id) : '',
        bindSourceRoomName: source?.name,
        bindSourceRoomAvatar: source?.avatar,
        bindSourceMaterial: source?.sourceMaterial,
      }
    }),
    followTasks: [
      {
        id: 51,
        bindSourceId: 1,
        bindSourceRoomId: contacts[5]!.roomId,
        bindSourceRoomName: contacts[5]!.roomName,
        bindSourceRoomAvatar: contacts[5]!.roomAvatar,
        targetRoomList: contacts.slice(6, 8),
        follower: [{ userWxRoomId: 'lizi_tongxue' }],
        enabled: 1,
      },
    ] as Fields[],
    keywords: [
      {
        id: 71,
        keyword: '怎么买',
        matchType: 1,
        replyType: 0,
        replyContent: '点开链接领券后下单即可～',
        roomIds: contacts[0]!.roomId,
        createTime: ago({ days: 12 }),
      },
    ] as Fields[],
    favourites: new Set([1]),
    monitored: [{ id: 81, roomId: contacts[0]!.roomId, roomName: contacts[0]!.roomName, enabled: 1 }] as Fields[],
    blacklist: [] as Fields[],
    moments: { id: 91, enabled: 1, sourceWxId: 1, blockKeyword: '代购', blockTags: [] } as Fields,
  }))

/** Changes one record; one that is gone by now needs no change. */
export const change = (list: Fields[], { id, ...fields }: Fields) => {
  Object.assign(list.find((each) => String(each.id) === String(id)) ?? {}, fields)
}
export const nextId = (list: Fields[]) => Math.max(100, ...list.map(({ id }) => id)) + 1

/** What the hosted WeChat has sent to groups and moments, as the app asked for it. */
export const sentByWechat = () => remember<Fields[]>('sentByWechat', () => [])
