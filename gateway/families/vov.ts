import dayjs from 'dayjs'
import { paths } from '@/common/service/paths'
import type { GoodsMaterialSummary } from '@/common/service/sourceGroups'
import type { MomentPreviewItem, MomentSource } from '@/common/service/wechatMoments'
import { detailOf, findGoods, searchGoods } from '../data/goods'
import { avatarPicture } from '../data/pictures'
import { ago, ahead } from '../data/time'
import { type Fields, fail, family, forUser, paged, post } from '../family'
import { remember } from '../state'

/** The cloud device and all that is set up on it. */
const device = () =>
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
const contacts = roomNames.map((roomName, place) => ({
  id: place + 1,
  roomId: `4900${place}@chatroom`,
  roomName,
  roomAvatar: avatarPicture(`room${place}`),
  roomVersion: 1,
  roomOwner: 'lizi_tongxue',
  memberCount: 40 + place * 37,
  isLeader: place % 3 === 0,
}))
const sources = ['综合好价精选', '零食专场', '母婴专场', '家清日用', '大牌美妆', '数码家电'].map((name, place) => ({
  id: place + 1,
  name,
  avatar: avatarPicture(`source${place}`),
  roomType: 1 + (place % 3),
  sourceMaterial: 1,
  lastMessageTime: ago({ minutes: 7 + place * 23 }),
}))
const momentSources = ['好价精选', '母婴好物', '美妆情报'].map((wxName, place): MomentSource => {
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

const setup = () =>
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
const change = (list: Fields[], { id, ...fields }: Fields) => {
  Object.assign(list.find((each) => String(each.id) === String(id)) ?? {}, fields)
}
const nextId = (list: Fields[]) => Math.max(100, ...list.map(({ id }) => id)) + 1

const withRooms = (rule: Fields) => ({
  ...rule,
  roomInfo: contacts.filter(({ roomId }) => String(rule.roomIds).split(',').includes(roomId)),
})
const withFavourite = (source: (typeof sources)[number]) => ({ ...source, isCollect: setup().favourites.has(source.id) })

/** What a source posted lately. */
const momentPosts = () =>
  searchGoods({ sort: 'sales-down' })
    .slice(0, 24)
    .map(
      (item, place): MomentPreviewItem => ({
        avatar: avatarPicture('source0'),
        nickname: '好价精选',
        publishTime: ago({ minutes: 20 + place * 45 }),
        content: `${item.shortTitle}<br>券后${item.currentPrice}元`,
        comment: '复制评论打开App领券',
        link: item.goodsUrl,
        images: [item.image],
        allianceType: item.allianceType,
        originGoodsId: item.originGoodsId,
      }),
    )

/** The groups have posted two of three goods. */
const materials = (asked: Fields[] = []): GoodsMaterialSummary[] =>
  asked.flatMap(({ originGoodsId, allianceTypeCode }, place) => {
    const item = findGoods(originGoodsId)
    if (!item || place % 3 === 2) return []
    const room = { roomName: sources[place % sources.length]!.name, roomCount: 1 + (place % 4) }
    const text = {
      promotionMsg: `${item.shortTitle}<br>券后${item.currentPrice}元，手慢无<br>领券下单：${item.goodsUrl}`,
      goodsLink: item.goodsUrl,
      ...room,
    }
    const latestMaterial = {
      ...text,
      imageContents: detailOf(item).imageUrls.slice(0, 3),
      publishTimeDesc: `${place + 2}分钟前`,
      publishTime: ago({ minutes: place + 2 }),
    }
    return [{ originGoodsId, allianceTypeCode, latestMaterial, latestMaterialTimeDesc: latestMaterial.publishTimeDesc, ...text }]
  })

/** What the hosted WeChat has sent to groups and moments, as the app asked for it. */
export const sentByWechat = () => remember<Fields[]>('sentByWechat', () => [])
const sent = forUser(({ body, state }) => {
  if (state.wechatOffline) fail(1008, '云设备不在线')
  sentByWechat().push(body)
})

export default family({
  'POST /api/vov/login/getBillIssueUserBaseInfo': forUser(({ state }) => ({ ...device(), online: Number(!state.wechatOffline) })),
  'GET /api/vov/login/loginVerifyUuid': forUser(() => ({ uuid: 'sample-verification', ua: 'Mozilla/5.0 (Linux; Android 13)' })),
  'GET /api/vov/loginV2/version/info': () => 0,
  'GET /api/vov/sourceGroupRelation/getOldNewFlag': () => 0,
  'GET /api/vov/multiDevice/switch': forUser(() => null),
  'POST /api/lzv/vov/order/createDeviceOrder': forUser(() => ({ orderNo: `VOV${Date.now()}` })),

  'POST /api/vov/orderGroupConfig/syncContact': forUser(() =>
    Response.json({ error: { code: 0, msg: 'success' }, result: true, data: true }),
  ),
  'POST /api/vov/orderGroupConfig/getContactList2': forUser(({ body }) =>
    paged(
      contacts.filter(({ roomName }) => roomName.includes(body.queryParams?.roomName ?? '')),
      body,
    ),
  ),
  'POST /api/vov/orderGroupConfig/getChartRoomList2': forUser(({ body }) => {
    const { orderGroups, followTasks } = setup()
    const officialRoomList = orderGroups.filter(({ roomName }) => roomName.includes(body.roomName ?? ''))
    return {
      enabledNum: orderGroups.filter(({ enabled }) => enabled).length,
      allNum: orderGroups.length,
      totalCount: officialRoomList.length,
      officialRoomList,
      customRoomList: followTasks.map(({ id, bindSourceRoomName, bindSourceRoomAvatar, enabled }) => ({
        id,
        groupId: id,
        roomName: bindSourceRoomName,
        roomAvatar: bindSourceRoomAvatar,
        enabled,
      })),
    }
  }),
  'POST /api/vov/orderGroupConfig/queryCustomChartRoomList': forUser(({ body }) =>
    setup().followTasks.filter(({ id }) => !body.id || String(id) === String(body.id)),
  ),
  'POST /api/vov/orderGroupConfig/updateCustomChartRoomEnabled': forUser(({ body }) => change(setup().followTasks, body)),

  'POST /api/vov/sourceGroup/getPurchaseChartRoomList': forUser(({ body }) => {
    const type = body.queryParams?.queryType
    return paged(sources.filter(({ roomType }) => !type || roomType === Number(type)).map(withFavourite), body)
  }),
  'POST /api/vov/sourceGroup/getCollectPurchaseChartRoomList': forUser(({ body }) =>
    paged(
      sources.map(withFavourite).filter(({ isCollect }) => isCollect),
      body,
    ),
  ),
  'POST /api/vov/sourceGroup/addCollectPurchaseChartRoom': forUser(({ body }) => {
    setup().favourites.add(Number(body.roomId))
  }),
  'POST /api/vov/sourceGroup/cancelCollectPurchaseChartRoom': forUser(({ body }) => {
    setup().favourites.delete(Number(body.roomId))
  }),
  'POST /api/vov/sourceGroup/createBatchMessage': sent,
  'POST /api/vov/vovGroupMaterial/createBatchMessage': sent,
  'POST /api/vov/vovGroupMaterial/createBatchCircle': sent,
  'POST /api/vov/vovGroupMaterial/batchLatestGoodsMaterials': forUser(({ body }) => materials(body.goodsList)),
  'POST /api/vov/vovGroupMaterial/copyMsg': forUser(({ body }) => ({ copyInfo: body.content ?? '' })),

  'POST /api/vov/cloudConfig/quickOrder': sent,
  'POST /api/vov/cloudConfig/queryKeywordManageList': forUser(() => setup().keywords.map(withRooms)),
  'POST /api/vov/cloudConfig/addKeywordManage': forUser(({ body }) => {
    const { keywords } = setup()
    keywords.unshift({ ...body, id: nextId(keywords), createTime: ago({}) })
  }),
  'POST /api/vov/cloudConfig/updateKeywordManage': forUser(({ body }) => change(setup().keywords, body)),
  'POST /api/vov/cloudConfig/updateWelcomeMessage': forUser(({ body }) => change(setup().orderGroups, body)),
  'POST /api/vov/cloudConfig/wxSnsList': forUser(() => momentSources),
  'POST /api/vov/cloudConfig/updateVovWxSns': forUser(({ body }) => {
    const { bindSourceSnsId, ...changes } = body
    Object.assign(setup().moments, changes, bindSourceSnsId && { sourceWxId: bindSourceSnsId })
  }),
  'POST /api/vov/cloudConfig/updateVovWxSnsKeyword': forUser(({ body }) => {
    setup().moments.blockKeyword = body.blockKeyword
  }),
  'POST /api/vov/cloudConfig/updateVovWxSnsTag': forUser(({ body }) => {
    setup().moments.blockTags = body.blockTags
  }),
  'POST /api/vov/cloudConfig/previewWxSnsFirstAndSecond': forUser(({ body }) => paged(momentPosts(), body)),
  'POST /api/vov/cloudConfig/previewWxSnsThird': forUser(({ body }) => paged(momentPosts(), body)),

  'POST /api/vov/qa/config/get': forUser(() => ({
    id: 61,
    enabled: 1,
    robotRemark: '小助手',
    monitorKeyword: '怎么买,链接',
    monitorMsgTypes: '1,2',
    monitorScope: 1,
    replyAtQuestionerEnabled: 1,
    answerRoomId: contacts[1]!.roomId,
    answerRoomName: contacts[1]!.roomName,
    answerRoomAvatar: contacts[1]!.roomAvatar,
  })),
  'POST /api/vov/qa/monitorRoom/list': forUser(() => setup().monitored),
  'POST /api/vov/qa/monitorRoom/add': forUser(({ body }) => {
    const { monitored } = setup()
    monitored.push({ id: nextId(monitored), roomId: body.roomId, roomName: body.roomName, enabled: 1 })
  }),
  'POST /api/vov/qa/blacklist/add': forUser(({ body }) => {
    const { blacklist } = setup()
    blacklist.push({ id: nextId(blacklist), memberWxId: body.memberWxId, memberNickName: body.memberNickName })
  }),
  [post(paths.qaBlacklistDelete)]: forUser(({ body }) => {
    const { blacklist } = setup()
    const place = blacklist.findIndex(({ id }) => String(id) === String(body.id))
    if (place >= 0) blacklist.splice(place, 1)
  }),
  [post(paths.qaBlacklistSyncConfigGet)]: forUser(() => ({ syncEnabled: 0 })),
})
