import { settings } from '@/base/settings'
import { type ApiError, get, post, query } from '@/common/service/client'
import { isOn } from '@/common/settings/remoteSetting'
import { sendRequest } from '@/platform/http'
import { postBytes } from '@/platform/http/bytes'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import type { LoginFlow, LoginStatus } from './deviceLogin'

/** In ms, for status checks and for what `relay` sends. Shorter than usual, because a status check is soon repeated. */
const timeout = 10_000

interface CodeReply {
  cloudLoginQrcode?: { uuid: string; qrcode: string } | null
  pushMobile?: unknown
}
interface PushReply {
  uuid?: string
  expiredTime?: number | string | null
  rltStatus?: number | string
}

/**
 * The values of `force_qrcode` for two attempts. The second one always requires a QR code. There is no third one: a
 * gateway that still offers a confirmation on the phone would do so forever.
 */
const attempts = (isForced: boolean): boolean[] => [isForced, true]

export const serverFlow = (lan: LoginFlow['lan']): LoginFlow => ({
  lan,
  async start(isForced) {
    for (const force_qrcode of attempts(isForced)) {
      const { data } = await query<CodeReply | null>('/api/vov/loginV2/login/getloginqrcode', { force_qrcode })
      const code = data?.cloudLoginQrcode
      if (!isOn(data?.pushMobile)) return code ? { uuid: code.uuid, image: code.qrcode } : 'expired'
      const push = await get<PushReply | null>('/api/vov/loginV2/login/pushloginurl')
      const { uuid, expiredTime, rltStatus } = push.data ?? {}
      const isPushed = Number(expiredTime ?? 0) !== 0 && Number(expiredTime) !== -1 && String(rltStatus) !== '20712'
      if (isPushed) return uuid ? { uuid } : 'expired'
    }
    return 'expired'
  },
  async check(uuid, isQuiet) {
    // This error isn't shown: WeChat's service is unavailable for a moment, and the next check may work.
    const handlesError = ({ code, msg }: ApiError) => code === 1007 && !!msg?.includes('调用第三方服务触发熔断')
    const options = { timeout, isQuiet, handlesError }
    const { data } = await get<LoginStatus | null>('/api/vov/loginV2/login/checkloginqrcode', { uuid }, options)
    if (!data) throw new Error('No status')
    return data
  },
  async confirm() {
    const { data } = await get<{ retStatus?: string } | null>('/api/vov/loginV2/login/manualauth')
    return data?.retStatus === 'MM_OK' ? 'done' : 'expired'
  },
})

interface StepParams {
  step: string | number
  /** In Base64. The app passes it on to `url` without reading it. */
  body: string
  url: string
  hash_data: string
  key: string
}
const stepNames = { 1: '获取登录二维码', 2: '检查扫码状态', 3: '通知手机登录', 4: '提交登录' }

/**
 * For each step, the gateway prepares a request, the phone sends it to the given address, and the
 * gateway evaluates the response.
 */
export function relayFlow(): LoginFlow {
  let force_qrcode = false

  async function relay(step: keyof typeof stepNames, uuid = '', isQuiet = false) {
    const stepBody = { step: String(step), stepName: stepNames[step], uuid }
    const options = { timeout, isQuiet }
    const reply = await query<StepParams | null>('/api/vov/login/getWxCallParams', stepBody, options).catch(
      () => undefined,
    )
    const params = reply?.data
    if (!params) return 'expired'
    if (String(params.step) === '-1') return 'restart'
    const { url, hash_data, key } = params
    return { body: await postBytes(url, params.body, timeout), hash_data, key, force_qrcode }
  }

  /** Bypasses the request client, so that the request has the user's token but not the app's other headers. */
  async function requestStatus(statusBody: object) {
    const headers = { 'Content-Type': 'application/json', accessToken: useUserStore().accessToken, channel: '0' }
    const url = `${settings.apiUrl}/api/vov/login/checkWechatQrcodeStatus`
    const { body } = await sendRequest({ method: 'POST', url, headers, body: JSON.stringify(statusBody), timeout })
    return Object(typeof body === 'string' ? JSON.parse(body) : body) as {
      data?: LoginStatus | null
      error?: { msg?: string }
    }
  }

  return {
    async start(isForced) {
      for (const force of attempts(isForced)) {
        force_qrcode = force
        const first = await relay(1)
        if (typeof first === 'string') return first
        const { data } = await query<CodeReply | null>('/api/vov/login/getCloudLoginQrcode', first)
        const code = data?.cloudLoginQrcode
        if (code) return { uuid: code.uuid, image: code.qrcode }
        if (!isOn(data?.pushMobile)) return 'expired'
        const third = await relay(3)
        if (typeof third === 'string') return third
        const push = await post<PushReply | null>('/api/vov/login/pushMobile', third)
        const { uuid, expiredTime, rltStatus } = push.data ?? {}
        if (String(expiredTime) !== '0' && String(rltStatus) !== '20712') return uuid ? { uuid } : 'expired'
      }
      return 'expired'
    },
    async check(uuid, isQuiet) {
      const wxRespDTO = await relay(2, uuid, isQuiet)
      if (typeof wxRespDTO === 'string') return wxRespDTO
      const { data, error } = await requestStatus({ uuid, wxRespDTO })
      if (data) return data
      if (!isQuiet && error?.msg) toast(error.msg)
      throw new Error('No status')
    },
    async confirm(uuid) {
      const last = await relay(4, uuid)
      if (typeof last === 'string') return last
      const { data } = await post<{ retStatus?: number | string; uin?: string } | null>(
        '/api/vov/login/manualAuth',
        last,
      )
      const status = String(data?.retStatus)
      if (status === '20711') return 'again'
      return status === '2070' ? { say: String(data?.uin ?? '') } : 'done'
    },
  }
}
