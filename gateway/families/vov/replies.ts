import { change, contacts, nextId, setup } from '../../data/cloudBilling'
import { ago } from '../../data/time'
import { type Fields, family, forUser } from '../../family'

const withRooms = (rule: Fields) => ({
  ...rule,
  roomInfo: contacts.filter(({ roomId }) => String(rule.roomIds).split(',').includes(roomId)),
})

export default family({
  'POST /api/vov/cloudConfig/queryKeywordManageList': forUser(() => setup().keywords.map(withRooms)),
  'POST /api/vov/cloudConfig/addKeywordManage': forUser(({ body }) => {
    const { keywords } = setup()
    keywords.unshift({ ...body, id: nextId(keywords), createTime: ago({}) })
  }),
  'POST /api/vov/cloudConfig/updateKeywordManage': forUser(({ body }) => change(setup().keywords, body)),
  'POST /api/vov/cloudConfig/updateWelcomeMessage': forUser(({ body }) => change(setup().orderGroups, body)),
})
