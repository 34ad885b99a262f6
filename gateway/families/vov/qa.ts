import { paths } from '@/common/service/paths'
import { contacts, nextId, setup } from '../../data/cloudBilling'
import { family, forUser, post } from '../../family'

export default family({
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
