import dayjs from 'dayjs'
import type { MomentSource } from '@/common/service/wechatMoments'
import type { Fields } from '../family'
import { remember } from '../state'
import { avatarPicture } from './pictures'
import { ago, ahead } from './time'

/** The cloud devices that the user rents. */
export const devices = () =>
  remember('cloudDevices', () => ({
    current: 301,
    all: [
      { id: 301, expiredTime: ahead({ days: 46 }), online: 1, onlineTime: 187_200, wxNickname: '栗子的小助手' },
      { id: 302, expiredTime: ahead({ days: 12 }), online: 0, onlineTime: 0, wxNickname: '栗子二号' },
    ].map((each) => ({ ...each, deviceId: each.id, bindId: each.id, wxAvatar: avatarPicture(`device${each.id}`) })),
  }))
/** The device to which all requests refer. */
export const device = () => {
  const { all, current } = devices()
  return all.find(({ id }) => id === current)!
}
/**
 * Each device has its own WeChat account, settings and ids. Except for the first device, names
 * contain the device's number.
 */
const isFirst = () => devices().current === 301
const mark = () => (isFirst() ? '' : `${devices().current - 300}号`)
const own = (id: number) => (devices().current - 301) * 1000 + id

const roomNames = [
  '宝妈省钱群',
  '同事拼单群',
  '零食分享群',
  '小区好物群',
  '大学室友群',
  '健身打卡群',
  '养猫人互助群',
  '家人群',
]
/** The groups of the device's WeChat account. There are two hundred, some without a name or a picture. */
export const contacts = () =>
  Array.from({ length: 200 }, (_, place) => ({
    id: own(place + 1),
    roomId: `4900${own(place)}@chatroom`,
    roomName: place % 13 === 12 ? '' : `${mark()}${roomNames[place % 8]}${place < 8 ? '' : Math.floor(place / 8) + 1}`,
    roomAvatar: place % 11 === 10 ? '' : avatarPicture(`room${place % 24}`),
    roomVersion: 1,
    roomOwner: 'lizi_tongxue',
    memberCount: 40 + ((place * 37) % 450),
    isLeader: place % 3 === 0,
  }))
const memberNames = ['小满', '阿楠', '橙子', '大力', '豆豆妈', '老周', '木木', '晴天', '团子', '云朵']
export const membersOf = (contactId: number) =>
  Array.from({ length: 45 }, (_, place) => ({
    id: contactId * 1000 + place,
    memberWxId: `wxid_${contactId}_${place}`,
    memberNickName: `${mark()}${memberNames[(place + contactId) % 10]}${place < 10 ? '' : place}`,
    memberAvatar: avatarPicture(`member${(place + contactId) % 20}`),
  }))
const hours = ['早市', '午间', '夜场', '周末']
export const sources = [
  ...['综合好价精选', '零食专场', '母婴专场', '家清日用', '大牌美妆', '数码家电'],
  ...Array.from({ length: 38 }, (_, place) => `${hours[place % 4]}好价${place + 1}群`),
].map((name, place) => ({
  id: place + 1,
  name,
  avatar: avatarPicture(`source${place}`),
  roomType: 1 + (place % 3),
  // -1 means that the operators have set up the group themselves.
  sourceMaterial: place % 8 === 7 ? -1 : 1,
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
    // Only the first source has a name from the operators.
    ...(!place && { customName: `${wxName}（官方）`, customDesc: '全天好价，人工精选' }),
    roomDesc: '每天更新二十条',
    createTime: dayjs().subtract(30, 'day').valueOf(),
    updateTime: dayjs(lastMessageTime).valueOf(),
  }
})

/** The official groups that the user has marked as favourites. They are the same on all devices. */
export const favourites = () => remember('favouriteSources', () => new Set([1]))

export const setup = () =>
  remember(`cloudSetup${devices().current}`, () => ({
    orderGroups: contacts()
      .slice(0, 4)
      .map(({ id, roomId, roomName, roomAvatar }, place): Fields => {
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
          keyword: place
            ? []
            : ['怎么买', ...Array.from({ length: 24 }, (_, n) => `关键词${n + 2}`)].map((name, n) => ({
                keyword_id: own(71 + n),
                keyword_name: mark() + name,
              })),
          wordEnabled: Number(!place),
          welcomeMessage: place ? '' : `${mark()}欢迎新朋友，请先看群公告～`,
          welcomeEnabled: Number(!place),
        }
      }),
    followTasks: [
      {
        id: own(51),
        bindSourceId: contacts()[5]!.id,
        bindSourceRoomId: contacts()[5]!.roomId,
        bindSourceRoomName: contacts()[5]!.roomName,
        bindSourceRoomAvatar: contacts()[5]!.roomAvatar,
        targetRoomList: contacts().slice(6, 8),
        follower: membersOf(contacts()[5]!.id)
          .slice(0, 2)
          .map((member) => ({ ...member, userWxRoomId: contacts()[5]!.id })),
        enabled: 1,
      },
    ] as Fields[],
    keywords: [
      {
        id: own(71),
        keyword: `${mark()}怎么买`,
        matchType: 1,
        replyType: 0,
        replyContent: '点开链接领券后下单即可～',
        roomIds: contacts()[0]!.roomId,
        createTime: ago({ days: 12 }),
      },
    ] as Fields[],
    official: { id: own(72), officialKeywordEnabled: Number(!isFirst()) } as Fields,
    guideConfig: (isFirst() ? null : { sensitiveWord: [{ word: `${mark()}代购` }] }) as Fields | null,
    shoppingGuide: { id: own(73), salesEnabled: Number(!isFirst()) } as Fields,
    /** Groups in the contacts that are never suggested again. */
    ignored: new Set<string>(),
    /** Follow tasks that have several sources. */
    relations: [] as Fields[],
    monitored: [
      { id: own(81), roomId: contacts()[0]!.roomId, roomName: contacts()[0]!.roomName, enabled: 1 },
    ] as Fields[],
    blacklist: membersOf(own(1))
      .slice(3, 5)
      .map((member, place): Fields => ({ ...member, id: own(85 + place) })),
    qa: {
      id: own(61),
      enabled: 1,
      robotRemark: `${mark()}小助手`,
      monitorKeyword: '怎么买,链接',
      monitorMsgTypes: '1,2',
      monitorScope: 1,
      replyAtQuestionerEnabled: 1,
      answerRoomId: contacts()[1]!.roomId,
      answerRoomName: contacts()[1]!.roomName,
      answerRoomAvatar: contacts()[1]!.roomAvatar,
    } as Fields,
    moments: { id: own(91), enabled: 1, sourceWxId: 1, blockKeyword: `${mark()}代购`, blockTags: [] } as Fields,
  }))

/** Changes a record. Does nothing if the record no longer exists. */
export const change = (list: Fields[], { id, ...fields }: Fields) => {
  Object.assign(list.find((each) => String(each.id) === String(id)) ?? {}, fields)
}
export const nextId = (list: Fields[]) => Math.max(100, ...list.map(({ id }) => id)) + 1

/** What the hosted WeChat account has sent to groups and moments, as requested by the app. */
export const sentByWechat = () => remember<Fields[]>('sentByWechat', () => [])
