import { device } from '../../data/cloudBilling'
import { family, forUser } from '../../family'

export default family({
  'POST /api/vov/login/getBillIssueUserBaseInfo': forUser(({ state }) => ({ ...device(), online: Number(!state.wechatOffline) })),
  'GET /api/vov/login/loginVerifyUuid': forUser(() => ({ uuid: 'sample-verification', ua: 'Mozilla/5.0 (Linux; Android 13)' })),
  'GET /api/vov/loginV2/version/info': () => 0,
  'GET /api/vov/sourceGroupRelation/getOldNewFlag': () => 0,
  'GET /api/vov/multiDevice/switch': forUser(() => null),
  'POST /api/lzv/vov/order/createDeviceOrder': forUser(() => ({ orderNo: `VOV${Date.now()}` })),
})
