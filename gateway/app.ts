import { type Context, Hono } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { settings } from '@/base/settings'
import { signParams } from '@/common/service/signature'
import { bridgePage } from './bridgePage'
import { captcha } from './captcha'
import { chance } from './data/chance'
import { userOfToken } from './data/users'
import { devicePages } from './devicePages'
import { Failure, type Family, type Fields, fail, type Handler, type SampleRequest } from './family'
import { packages } from './packages'
import { pages } from './pages'
import { payPage } from './payPage'
import { pictures } from './pictures'
import { reportsPage } from './reportsPage'
import { type SampleState, sample, stateFrom } from './state'
import { takeoutPage } from './takeoutPage'

/** If a file doesn't load, only the requests in that file fail. */
const load = async <T>(files: Record<string, () => Promise<unknown>>): Promise<T[]> => {
  const modules = await Promise.allSettled(Object.values(files).map((read) => read()))
  return modules.flatMap((module, n) => {
    if (module.status === 'fulfilled') return [(module.value as { default: T }).default]
    console.error(`Sample gateway: ${Object.keys(files)[n]} doesn't load`, module.reason)
    return []
  })
}
const handlers = new Map<string, Handler>(
  (await load<Family>(import.meta.glob('./families/**/*.ts'))).flatMap((family) => Object.entries(family)),
)

/** Looks like the browser's own error for a lost connection. */
class ConnectionCut extends TypeError {
  override message = 'Failed to fetch'
}

const deviceHeaders = ['channel', 'app_store_channel', 'app_version', 'app_package_name', 'app_device_id']

/** These requests don't come from the request client, so they lack the app's headers. */
const openPaths = ['/api/track/report', '/api/vov/login/checkWechatQrcodeStatus']

const checkHeaders = ({ headers, path, body, query }: SampleRequest, method: string): void => {
  if (openPaths.includes(path)) return
  const missing = deviceHeaders.filter((name) => !headers.has(name))
  if (missing.length) fail(400, `示例网关：请求头缺少 ${missing.join('、')}`)
  if (!path.includes('/lzv/')) return
  const timestamp = headers.get('timestamp') ?? ''
  const expected = signParams({ ...(method === 'GET' ? query : body), timestamp }, settings.apiSecret)
  if (headers.get('signature') !== expected) fail(401, '示例网关：签名不正确')
}

const readBody = async (c: Context): Promise<Fields> => {
  const type = c.req.header('content-type') ?? ''
  if (/multipart|urlencoded/.test(type)) return c.req.parseBody()
  const text = c.req.method === 'GET' ? '' : await c.req.text()
  return text ? JSON.parse(text) : {}
}

const withoutRows = (data: unknown): unknown => {
  if (Array.isArray(data)) return []
  const rows = (data as Fields | null)?.resultList
  return rows ? { ...(data as Fields), resultList: [], total: 0, requestId: -1 } : data
}

/** Replaces all lists with null, as the real gateway does when it has no data. */
const withNullLists = (data: unknown): unknown =>
  JSON.parse(JSON.stringify(data ?? null), (_, value) => (Array.isArray(value) ? null : value))

/** The fields that the app already knows when it requests a record's details. */
const knownFields: Record<string, RegExp> = {
  '/api/goodsDetail/getGoodsDetail': /^(allianceType|storeName|salesVolume)$/,
  '/api/order/getDetail': /./,
  '/api/ljConf/detail': /^(?!confId|couponAmount|transfer)./,
}
const withoutKnown = (data: unknown, path: string): unknown =>
  JSON.parse(JSON.stringify(data ?? null), (name, value) => (knownFields[path]?.test(name) ? null : value))

const withNumbersAsText = (data: unknown): unknown =>
  JSON.parse(JSON.stringify(data ?? null), (_, value) => {
    if (typeof value === 'number') return String(value)
    return typeof value === 'boolean' ? Number(value) : value
  })

/**
 * The sample's data contains only the paths of pictures and pages. This adds the host, which the real
 * gateway's responses contain.
 */
const withOrigin = (text: string, url: string): string =>
  text.replace(/(?<=["\s=(：]|\\n)(?=\/(sample|html|app\/images|wx\/images)\/)/g, new URL(url).origin)

const answer = async (c: Context, state: SampleState): Promise<Response> => {
  const path = c.req.path.replace(/^\/app/, '')
  const token = c.req.header('accessToken') ?? ''
  const user = state.tokenExpired ? undefined : userOfToken(token, state)
  const request: SampleRequest = {
    body: await readBody(c),
    query: c.req.query(),
    path,
    headers: c.req.raw.headers,
    state,
    isSignedIn: Boolean(user),
    get user() {
      return user ?? fail(2005, token ? '登录已过期，请重新登录' : '请先登录')
    },
  }
  const failure = state.failures[path]
  if (typeof failure === 'object' && failure.status) return c.json({ error: failure }, failure.status as 500)
  if (typeof failure === 'object') return c.json({ error: { code: 500, msg: '示例失败', ...failure } })
  if (failure) return c.json({ error: { code: failure, msg: `示例失败 ${failure}` } })
  try {
    checkHeaders(request, c.req.method)
    const handler =
      handlers.get(`${c.req.method} ${path}`) ?? fail(404, `示例网关没有这个接口：${c.req.method} ${path}`)
    let data = await handler(request)
    if (state.lostAnswers.includes(path)) return c.body(null, 504)
    if (data instanceof Response) return data
    if (state.emptyLists.includes(path)) data = withoutRows(data)
    if (state.nullLists) data = withNullLists(data)
    if (state.briefDetails) data = withoutKnown(data, path)
    if (state.numbersAsText) data = withNumbersAsText(data)
    const envelope = { error: { code: 0, msg: 'success' }, data: data ?? null }
    return c.body(withOrigin(JSON.stringify(envelope), c.req.url), 200, { 'Content-Type': 'application/json' })
  } catch (error) {
    if (!(error instanceof Failure)) console.error(`Sample gateway: ${path}`, error)
    const { code = 500, msg = `示例网关出错：${error}`, hint } = error instanceof Failure ? error : {}
    // A test doesn't see the toast. Without this message, it would only time out.
    if (import.meta.env.MODE === 'test') console.warn(`Sample gateway refused ${path}: ${code} ${hint ?? msg}`)
    return c.json({ error: { code, msg, hint } })
  }
}

/**
 * Replaces the real gateway: handles the app's requests, and serves the pictures and pages to which its data refers.
 */
export const gateway = new Hono<{ Variables: { state: SampleState } }>()

gateway.onError((error, c) => {
  // A lost connection has no response at all. The caller decides how to simulate that.
  if (error instanceof ConnectionCut) throw error
  console.error(`Sample gateway: ${c.req.path}`, error)
  return c.text(String(error), 500)
})

gateway.use(async (c, next) => {
  // A browser that was opened with "?sample={…}" has its own state, in a cookie.
  const own = getCookie(c, 'sample')
  const state = own ? stateFrom(own) : sample.state
  const before = JSON.stringify(state)
  if (state.offline) throw new ConnectionCut()
  const delay = Array.isArray(state.delay) ? chance(c.req.path).whole(...state.delay) : state.delay
  if (delay) await new Promise((done) => setTimeout(done, delay))
  c.set('state', state)
  await next()
  if (own && JSON.stringify(state) !== before) setCookie(c, 'sample', JSON.stringify(state))
})

gateway.all('/app/api/*', (c) => answer(c, c.var.state))
gateway.route('/', pictures)
gateway.route('/', packages)
gateway.route('/', pages)
gateway.route('/', payPage)
gateway.route('/', devicePages)
gateway.route('/', captcha)
gateway.route('/', takeoutPage)
gateway.route('/', bridgePage)
gateway.route('/', reportsPage)
