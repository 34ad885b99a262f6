import { Resvg } from '@resvg/resvg-js'
import { renderSVG } from 'uqr'
import { beginLogin, finishLogin, loginStatus, wechatLogin } from '../../data/wechatLogin'
import { type Fields, fail, family, forUser, type SampleRequest } from '../../family'

/** Returns a QR code to scan, or tells the app to ask the phone that logged in last. */
function begin({ headers, state }: SampleRequest, isForced: unknown) {
  if (state.cloudLogin.pushes && !isForced) return { pushMobile: true }
  const uuid = beginLogin(false)
  const page = `http://${headers.get('host')}/sample/scan`
  if (headers.has('host')) console.info(`设备登录 → 用另一部手机扫码，或打开 ${page}`)
  const qrcode = new Resvg(renderSVG(page, { border: 2 }), { fitTo: { mode: 'width', value: 360 } }).render().asPng()
  return { cloudLoginQrcode: { uuid, qrcode: Buffer.from(qrcode).toString('base64') } }
}
const push = () => ({ uuid: beginLogin(true), expiredTime: 120, rltStatus: 0 })

const regions = ['浙江', '上海', '江苏', '广东', '北京', '四川', '湖北', '福建', '山东', '河南', '湖南', '陕西'].map(
  (province, place) => ({
    code: `${330_000 + place * 1000}`,
    province,
  }),
)

/** The relay's response to the given bytes. It inverts them, so that treating them as text would damage them. */
export const relayResponse = (bytes: Uint8Array): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(bytes, (byte) => byte ^ 0xff)
const packetOf = (step: string): Buffer => Buffer.from(`packet ${step}`)

/** For logins through the relay. Each step is only valid with the response from the packet's receiver. */
const afterRelay = (step: string, answer: (request: SampleRequest) => unknown) =>
  forUser((request) => {
    const { body, key } = (request.body.wxRespDTO ?? request.body) as Fields
    if (body !== Buffer.from(relayResponse(packetOf(step))).toString('base64') || key !== `key-${step}`)
      fail(1001, '登录数据不正确')
    return answer(request)
  })

export default family({
  'POST /api/vov/loginV2/info/device': forUser(({ body, state }) => ({
    code: body.region || (state.cloudLogin.asksRegion ? null : regions[0]!.code),
  })),
  'GET /api/vov/loginV2/info/area': forUser(() => regions),
  'POST /api/vov/loginV2/login/getloginqrcode': forUser((request) => begin(request, request.body.force_qrcode)),
  'GET /api/vov/loginV2/login/pushloginurl': forUser(push),
  'GET /api/vov/loginV2/login/checkloginqrcode': forUser(({ query, state }) => loginStatus(query.uuid ?? '', state)),
  'GET /api/vov/loginV2/login/manualauth': forUser(({ state }) => ({
    retStatus: finishLogin(state) ? 'MM_OK' : 'MM_ERR',
  })),
  'GET /api/vov/loginV2/login/verify/uuid': forUser(() => ({
    uuid: 'sample-verification',
    ua: 'Mozilla/5.0 (Linux; Android 13)',
  })),
  'POST /api/vov/loginV2/login/getverifytoken': forUser(({ body }) => {
    if (!body.ip || !body.port || !body.deviceId) fail(1001, '缺少局域网地址')
    wechatLogin().hasToken = true
    return { token: 'sample-lan-token', retStatus: 0 }
  }),

  'POST /api/vov/login/getWxCallParams': forUser(({ body: { step } }) => ({
    step,
    body: packetOf(step).toString('base64'),
    url: '/sample/relay',
    hash_data: `hash-${step}`,
    key: `key-${step}`,
  })),
  'POST /api/vov/login/getCloudLoginQrcode': afterRelay('1', (request) => begin(request, request.body.force_qrcode)),
  'POST /api/vov/login/pushMobile': afterRelay('3', push),
  'POST /api/vov/login/checkWechatQrcodeStatus': afterRelay('2', ({ body, state }) => loginStatus(body.uuid, state)),
  'POST /api/vov/login/manualAuth': afterRelay('4', ({ state }) => ({
    retStatus: finishLogin(state) ? 0 : 2070,
    uin: '登录已失效',
  })),
})
