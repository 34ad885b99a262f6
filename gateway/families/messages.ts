import { categoryNames, messages } from '../data/messages'
import { fail, family, forUser, paged } from '../family'

export default family({
  'GET /api/msg/queryUserTypeMessages': forUser(() =>
    categoryNames.map((categoryName, category) => {
      const list = messages().filter((message) => message.category === category)
      const unreadCount = list.filter(({ isRead }) => !isRead).length
      return { category, categoryName, content: list[0]?.content, createTime: list[0]?.createTime, unreadCount }
    }),
  ),
  'POST /api/msg/updateUserMessages': forUser(({ body }) => {
    for (const message of messages()) if (message.category === Number(body.messageType)) message.isRead = true
  }),
  'POST /api/msg/queryUserMessages': forUser(({ body }) => {
    const ofKind = messages().filter(({ category }) => category === Number(body.queryParams?.messageType))
    const { resultList, totalCount } = paged(ofKind, body)
    const dayOf = ({ createTime }: { createTime: string }) => createTime.slice(0, 10)
    const days = [...new Set(resultList.map(dayOf))].map((day) => [
      day,
      resultList.filter((message) => dayOf(message) === day),
    ])
    return { resultList: Object.fromEntries(days), totalCount }
  }),
  'POST /api/msg/getUserMessage': forUser(
    ({ body }) => messages().find(({ id }) => id === Number(body.id)) ?? fail(1004, '消息不存在'),
  ),
})
