import { paths } from '@/common/service/paths'
import { contacts, membersOf, nextId, setup } from '../../data/cloudBilling'
import { type Fields, family, forUser, paged, post } from '../../family'

const removeFrom = (list: Fields[], id: unknown) => {
  const place = list.findIndex((each) => String(each.id) === String(id))
  if (place >= 0) list.splice(place, 1)
}
const named = () => contacts().filter(({ roomName }) => roomName)

export default family({
  // With `?sample={"answerGroup":false}`, the user hasn't activated an answer group yet.
  'POST /api/vov/qa/config/get': forUser(({ state }) => (state.answerGroup ? setup().qa : { enabled: 0 })),
  'POST /api/vov/qa/config/update': forUser(({ body: { configId: _configId, ...changes } }) => {
    Object.assign(setup().qa, changes)
  }),
  'POST /api/vov/qa/config/updateEnabled': forUser(({ body }) => {
    setup().qa.enabled = body.enabled
  }),
  'POST /api/vov/qa/config/unbindAnswerRoom': forUser(() => {
    Object.assign(setup().qa, { answerRoomId: '', answerRoomName: '', answerRoomAvatar: '' })
  }),
  'POST /api/vov/qa/monitorRoom/list': forUser(() => setup().monitored),
  'POST /api/vov/qa/monitorRoom/candidateList': forUser(() => named().slice(0, 40)),
  'POST /api/vov/qa/monitorRoom/add': forUser(({ body }) => {
    const { monitored } = setup()
    monitored.push({ id: nextId(monitored), roomId: body.roomId, roomName: body.roomName, enabled: 1 })
  }),
  'POST /api/vov/qa/monitorRoom/delete': forUser(({ body }) => removeFrom(setup().monitored, body.id)),
  'POST /api/vov/qa/monitorRoom/updateEnabled': forUser(({ body }) => {
    Object.assign(setup().monitored.find(({ id }) => id === body.id) ?? {}, { enabled: body.enabled })
  }),

  'POST /api/vov/qa/blacklist/roomList': forUser(() => {
    const watched = new Set(setup().monitored.map(({ roomId }) => roomId))
    return named().filter(({ roomId }) => watched.has(roomId) || roomId === setup().qa.answerRoomId)
  }),
  'POST /api/vov/qa/blacklist/roomMemberList': forUser(({ body }) => {
    const blocked = new Set(setup().blacklist.map(({ memberWxId }) => memberWxId))
    const room = contacts().find(({ roomId }) => roomId === body.roomId)
    return (room ? membersOf(room.id) : [])
      .slice(0, 25)
      .map((member) => ({ ...member, isBlacklisted: blocked.has(member.memberWxId) }))
  }),
  'POST /api/vov/qa/blacklist/list': forUser(({ body }) => paged(setup().blacklist, body)),
  'POST /api/vov/qa/blacklist/add': forUser(({ body }) => {
    const { blacklist } = setup()
    const { memberAvatar } = membersOf(contacts()[0]!.id).find(({ memberWxId }) => memberWxId === body.memberWxId) ?? {}
    blacklist.push({
      id: nextId(blacklist),
      memberWxId: body.memberWxId,
      memberNickName: body.memberNickName,
      memberAvatar,
    })
  }),
  [post(paths.qaBlacklistDelete)]: forUser(({ body }) => removeFrom(setup().blacklist, body.id)),
  [post(paths.qaBlacklistSyncConfigGet)]: forUser(() => ({ syncEnabled: setup().qa.syncEnabled ?? 0 })),
  'POST /api/vov/qa/blacklist/syncConfig/update': forUser(({ body }) => {
    setup().qa.syncEnabled = body.syncEnabled
  }),
})
