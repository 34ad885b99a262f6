import { favourites, sources } from '../../data/cloudBilling'
import { goodsOfDay, materialLibrary, messagesOf, messagesWith } from '../../data/groupMessages'
import { fail, family, forUser, paged } from '../../family'

export default family({
  'POST /api/vov/vovGroupMaterial/searchSingleGroupMessages': forUser(({ body }) => {
    const { roomId, keyword = '' } = body.queryParams ?? {}
    const messages = messagesOf(roomId)
    return paged(keyword ? messages.filter(({ materialText }) => materialText?.includes(keyword)) : messages, body)
  }),
  'POST /api/vov/vovGroupMaterial/getMaterialPageInGroup': forUser(({ body }) => {
    const place = messagesOf(body.roomId).findIndex(({ msgId }) => msgId === Number(body.msgId))
    return { currentPage: Math.floor(Math.max(place, 0) / body.pageSize) + 1 }
  }),
  'POST /api/vov/vovGroupMaterial/buyGroupGoods': forUser(({ body }) => ({
    originGoodsId: body.originGoodsId,
    allianceType: body.allianceType,
  })),
  'POST /api/vov/vovGroupMaterial/searchSingleGroupGoods': ({ body }) => {
    const { roomId, time = 0, keyword = '' } = body.queryParams ?? {}
    return paged(
      goodsOfDay(roomId, Number(time)).filter(({ title }) => title.includes(keyword)),
      body,
    )
  },
  'POST /api/vov/vovGroupMaterial/searchAllGroupMessages': forUser(({ body }) =>
    paged(messagesWith(String(body.queryParams?.keyword ?? '').trim()), body),
  ),
  'POST /api/vov/sourceGroup/getPurchaseChartRoomGoodsInfo': forUser(({ body }) => {
    const source = sources.find(({ id }) => id === Number(body.roomId)) ?? fail(1001, '群不存在')
    return { ...source, isCollect: favourites().has(source.id) }
  }),
  'POST /api/vov/sourceGroup/roomIntro': forUser(({ body }) => {
    const place = Number(body.roomId)
    return {
      introTags: place % 4 ? ['全天好价', '人工精选', '零食', '日用百货'].slice(0, 1 + (place % 4)) : [],
      introFormat:
        place % 2 ? '<p>【商品】图文各一条</p><p>【链接】<b>领券后下单</b></p>' : '图片\n标题 + 券后价\n领券链接',
    }
  }),
  'POST /api/material/getList': forUser(({ body }) => {
    const items = materialLibrary()
    const from = body.cursorId ? items.findIndex(({ id }) => id === body.cursorId) + 1 : 0
    const contents = items.slice(from, from + body.pageSize)
    return { contents, nextCursorTime: contents.at(-1)?.createTime, nextCursorId: contents.at(-1)?.id }
  }),
})
