import { change, contacts, membersOf, nextId, setup } from '../../data/cloudBilling'
import { done, type Fields, fail, family, forUser, paged } from '../../family'

const members = forUser(({ body }) => {
  const { id, name = '' } = body.queryParams ?? {}
  return paged(
    membersOf(Number(id)).filter(({ memberNickName }) => memberNickName.includes(name)),
    body,
  )
})

/** Converts a task from the format that the app saves to the format of the list. */
const toListFormat = ({ sourceRoomId, sourceRoomName, sourceRoomAvatar, targetRoomList, memberList }: Fields) => {
  const source = contacts().find(({ roomId }) => roomId === sourceRoomId)
  const known = source ? membersOf(source.id) : []
  return {
    bindSourceId: source?.id,
    bindSourceRoomId: sourceRoomId,
    bindSourceRoomName: sourceRoomName,
    bindSourceRoomAvatar: sourceRoomAvatar,
    targetRoomList,
    follower: memberList.map(({ memberWxId }: Fields) => ({
      ...known.find((member) => member.memberWxId === memberWxId),
      memberWxId,
      userWxRoomId: source?.id,
    })),
  }
}

export default family({
  'POST /api/vov/orderGroupConfig/syncContact': forUser(done),
  'POST /api/vov/orderGroupConfig/getContactList2': forUser(({ body }) =>
    paged(
      contacts().filter(
        ({ roomId, roomName }) => !setup().ignored.has(roomId) && roomName.includes(body.queryParams?.roomName ?? ''),
      ),
      body,
    ),
  ),
  'POST /api/vov/orderGroupConfig/getChartRoomList2': forUser(({ body, state }) => {
    const { orderGroups, followTasks, relations } = setup()
    const officialRoomList = orderGroups.filter(({ roomName }) => roomName.includes(body.roomName ?? ''))
    return {
      enabledNum: orderGroups.filter(({ enabled }) => enabled).length,
      allNum: orderGroups.length,
      totalCount: officialRoomList.length,
      officialRoomList,
      customRoomList: state.severalSources
        ? relations.map(({ id, groupId, enabled, sourceRoomList: [{ sourceRoomName, sourceRoomAvatar }] }) => ({
            id,
            groupId,
            roomName: sourceRoomName,
            roomAvatar: sourceRoomAvatar,
            enabled,
          }))
        : followTasks.map(({ id, bindSourceRoomName, bindSourceRoomAvatar, enabled }) => ({
            id,
            roomName: bindSourceRoomName,
            roomAvatar: bindSourceRoomAvatar,
            enabled,
          })),
    }
  }),
  'POST /api/vov/orderGroupConfig/queryCustomChartRoomList': forUser(({ body }) =>
    setup().followTasks.filter(({ id }) => !body.id || String(id) === String(body.id)),
  ),
  'POST /api/vov/orderGroupConfig/updateCustomChartRoomEnabled': forUser(({ body }) =>
    change(setup().followTasks, body),
  ),
  'POST /api/vov/orderGroupConfig/updateChartRoomEnabled': forUser(({ body: { vovWxRoomId, enabled } }) =>
    change(setup().orderGroups, { id: vovWxRoomId, enabled }),
  ),
  'POST /api/vov/orderGroupConfig/delChartRoom': forUser(({ body }) => {
    const { orderGroups } = setup()
    const place = orderGroups.findIndex(({ id }) => String(id) === String(body.roomId))
    if (place >= 0) orderGroups.splice(place, 1)
  }),
  'POST /api/vov/orderGroupConfig/addBillIssueChartRoom': forUser(({ body }) => {
    const { orderGroups } = setup()
    if (orderGroups.some(({ roomId }) => roomId === body.roomId)) fail(1003, '该群已添加')
    orderGroups.push({ ...body, id: nextId(orderGroups), enabled: 0, bindSourceRoomId: '' })
  }),
  'POST /api/vov/orderGroupConfig/addIgnoreChartRoom': forUser(({ body }) => {
    setup().ignored.add(body.roomId)
  }),
  'POST /api/vov/orderGroupConfig/bindBillIssueChartRoom': forUser(({ body }) => change(setup().orderGroups, body)),
  'POST /api/vov/orderGroupConfig/getChartRoomMemberList': members,
  'POST /api/vov/orderGroupConfig/getChartRoomMemberList2': members,

  'POST /api/vov/orderGroupConfig/addCustomChartRoom': forUser(({ body }) => {
    const { followTasks } = setup()
    followTasks.push({ ...toListFormat(body), id: nextId(followTasks), enabled: 0 })
    return done()
  }),
  'POST /api/vov/orderGroupConfig/updateCustomChartRoom': forUser(({ body }) => {
    change(setup().followTasks, { ...toListFormat(body), id: body.id })
    return done()
  }),
  'POST /api/vov/orderGroupConfig/delCustomChartRoom': forUser(({ body }) => {
    const { followTasks } = setup()
    const place = followTasks.findIndex(({ id }) => String(id) === String(body.id))
    if (place >= 0) followTasks.splice(place, 1)
  }),
})
