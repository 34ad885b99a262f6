import { change, contacts, setup } from '../../data/cloudBilling'
import { family, forUser, paged } from '../../family'

export default family({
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
})
