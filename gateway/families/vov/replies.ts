import { change, contacts, nextId, setup } from '../../data/cloudBilling'
import { squarePicture } from '../../data/pictures'
import { ago } from '../../data/time'
import { type Fields, family, forUser } from '../../family'

const withRooms = (rule: Fields) => ({
  ...rule,
  roomInfo: contacts().filter(({ roomId }) => String(rule.roomIds).split(',').includes(roomId)),
})

export default family({
  'POST /api/vov/cloudConfig/queryKeywordManageList': forUser(() => setup().keywords.map(withRooms)),
  'POST /api/vov/cloudConfig/addKeywordManage': forUser(({ body }) => {
    const { keywords, orderGroups } = setup()
    const id = nextId(keywords)
    keywords.unshift({ ...body, id, createTime: ago({}) })
    // The keyword applies to its groups immediately.
    for (const group of orderGroups)
      if (body.roomIds.split(',').includes(group.roomId))
        group.keyword = [{ keyword_id: id, keyword_name: body.keyword }, ...group.keyword]
  }),
  'POST /api/vov/cloudConfig/updateKeywordManage': forUser(({ body }) => change(setup().keywords, body)),
  'POST /api/vov/cloudConfig/updateWelcomeMessage': forUser(({ body }) => change(setup().orderGroups, body)),
  'POST /api/vov/cloudConfig/deleteKeywordManage': forUser(({ body }) => {
    const { keywords } = setup()
    const place = keywords.findIndex(({ id }) => id === body.id)
    if (place >= 0) keywords.splice(place, 1)
  }),
  'POST /api/vov/cloudConfig/queryKeywordList': forUser(() => setup().orderGroups),
  'POST /api/vov/cloudConfig/updateKeyword': forUser(({ body }) => change(setup().orderGroups, body)),
  'POST /api/vov/cloudConfig/updateKeywordEnabled': forUser(({ body }) => change(setup().orderGroups, body)),
  'POST /api/vov/cloudConfig/updateWelcomeMessageEnabled': forUser(({ body: { id, enabled } }) =>
    change(setup().orderGroups, { id, welcomeEnabled: enabled }),
  ),
  'POST /api/vov/cloudConfig/queryVovKeyWordEnabled': forUser(() => setup().official),
  'POST /api/vov/cloudConfig/updateVovKeyWordEnabled': forUser(({ body }) => {
    Object.assign(setup().official, body)
  }),
  'POST /api/vov/cloudConfig/queryVovKeyWordList': forUser(() =>
    ['怎么下单', '返利', '没有优惠券', '客服'].map((keyword, place) => ({
      id: place + 1,
      keyword,
      replyType: Number(place === 3),
      replyContent:
        place === 3 ? squarePicture('speech-balloon', '联系客服') : `${keyword}？点开链接，按页面提示操作就可以啦～`,
    })),
  ),

  'POST /api/vov/cloudConfig/queryPersonalGuideConfig': forUser(() => setup().guideConfig),
  'POST /api/vov/cloudConfig/updatePersonalGuideConfig': forUser(({ body }) => {
    setup().guideConfig = body
  }),
  'POST /api/vov/cloudConfig/queryPersonalGuideEnabled': forUser(() => setup().shoppingGuide),
  'POST /api/vov/cloudConfig/updatePersonalGuideEnabled': forUser(({ body }) => {
    Object.assign(setup().shoppingGuide, body)
  }),
  'POST /api/vov/cloudConfig/getReport': forUser(() => ({
    cloudWxRoomStat: { roomCount: setup().orderGroups.length, totalMembers: 386 },
    vovDailyReportStats: ['today', 'yesterday', 'thisMonth', 'lastMonth'].map((timePeriod, place) => ({
      timePeriod,
      groupMessageCount: [126, 208, 126, 4870][place],
      momentPostCount: [6, 11, 6, 302][place],
      productPostCount: [58, 97, 58, 2210][place],
    })),
  })),
})
