import { contacts, membersOf, nextId, setup } from '../../data/cloudBilling'
import { done, type Fields, family, forUser } from '../../family'

const find = (groupId: unknown) => setup().relations.find((task) => String(task.groupId) === String(groupId))

/** Follow tasks with several sources, for users whose devices support them (`?sample={"severalSources":true}`). */
export default family({
  'GET /api/vov/sourceGroupRelation/getOldNewFlag': ({ state }) => Number(state.severalSources),
  'POST /api/vov/sourceGroupRelation/queryCustomGroupRelationList': forUser(() => setup().relations),
  'GET /api/vov/sourceGroupRelation/queryCustomGroupRelation': forUser(({ query }) => find(query.groupId)),
  'POST /api/vov/sourceGroupRelation/saveCustomGroupRelation': forUser(({ body }) => {
    const { relations } = setup()
    const sourceRoomList = body.sourceRoomList.map((source: Fields) => ({
      ...source,
      id: contacts().find(({ roomId }) => roomId === source.sourceRoomId)?.id,
    }))
    const sourceRoomCollectorList = body.sourceRoomCollectorList.map((source: Fields) => {
      const roomId = contacts().find((contact) => contact.roomId === source.sourceRoomId)?.id
      const known = roomId ? membersOf(roomId) : []
      const sourceRoomCollectorInfoList = source.sourceRoomCollectorInfoList.map((member: Fields) => ({
        ...member,
        id: known.find(({ memberWxId }) => memberWxId === member.collectorWxId)?.id,
        roomId,
      }))
      return { ...source, sourceRoomCollectorInfoList }
    })
    const task = { ...body, sourceRoomList, sourceRoomCollectorList }
    const known = find(body.groupId)
    if (known) Object.assign(known, task)
    else {
      const groupId = nextId(relations)
      relations.push({ ...task, id: groupId, groupId, enabled: 0 })
    }
    return done()
  }),
  'POST /api/vov/sourceGroupRelation/updateCustomGroupRelationEnabled': forUser(({ body }) => {
    Object.assign(find(body.groupId) ?? {}, { enabled: body.enabled })
  }),
  'GET /api/vov/sourceGroupRelation/deleteCustomGroupRelation': forUser(({ query }) => {
    const { relations } = setup()
    const task = find(query.groupId)
    if (task) relations.splice(relations.indexOf(task), 1)
  }),
})
