import { device } from '../../data/cloudBilling'
import { family, forUser } from '../../family'

export default family({
  'POST /api/vov/login/getBillIssueUserBaseInfo': forUser(({ state }) => {
    Object.assign(device(), state.cloudDevice)
    state.cloudDevice = {}
    return { ...device(), online: Number(device().online && !state.wechatOffline) }
  }),
  'GET /api/vov/login/loginVerifyUuid': forUser(() => ({
    uuid: 'sample-verification',
    ua: 'Mozilla/5.0 (Linux; Android 13)',
  })),
  'GET /api/vov/loginV2/version/info': ({ state }) => Number(!state.cloudLogin.isRelayed),
  'POST /api/vov/login/checkWechatLogout': forUser(() => {
    Object.assign(device(), { online: 0, onlineTime: 0 })
  }),
})
