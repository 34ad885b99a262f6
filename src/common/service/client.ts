import { bus } from '@/base/bus'
import { sameUser } from '@/base/sameUser'
import { settings } from '@/base/settings'
import { buildQuery, type QueryValues } from '@/base/urls'
import { upload } from '@/platform/files'
import { exchange, type HttpAnswer } from '@/platform/http'
import { isIos } from '@/platform/system'
import { nav, toast } from '@/router'
import { maskedLoading } from '@/router/loading'
import { withoutNullRows } from './nullRows'
import { deviceHeaders, session } from './session'
import { signParams } from './signature'

/** What a request resolves with. */
export interface ApiResponse<T = unknown> {
  error?: ApiError
  data: T
  /** The few services that answer without `error` give `code` 0 and their payload here. */
  code?: number
  body?: T
}

export interface ApiError {
  /** Failure codes arrive as numbers or as text. */
  code: number | string
  msg?: string
  /** For the user, in place of `msg`. */
  hint?: string
}

/** No answer, or one outside 200–299. */
export interface TransportFailure {
  errMsg: string
  statusCode?: number
  data?: unknown
}

/** Not sent: the user must authorise the platform first, and the page for that is open already. */
export interface AuthRefusal {
  errMsg: string
  authBlocked: true
}

/** What a request's rejection tells: an error of the gateway, a refusal, a lost connection or an answer without an envelope. */
export const failureOf = (reason: unknown): Partial<ApiError> => Object(reason)

/** Why the gateway has refused a request. Nothing for an answer without a code, or for none: what was asked may have been done. */
export function refusalOf(reason: unknown): Partial<ApiError> | undefined {
  const { statusCode, data } = Object(reason)
  const refusal = failureOf(statusCode === undefined ? reason : Object(data).error)
  return refusal.code === undefined ? undefined : refusal
}

/** The token no longer holds, and the login page opens. */
export const isLoginExpired = (reason: unknown): boolean => ['2005', '2018'].includes(String(failureOf(reason).code))

export interface RequestOptions {
  method: 'GET' | 'POST' | 'UPLOAD'
  /** A path of the gateway: "/api/…". */
  url: string
  /** The JSON body; for a GET the query. */
  data?: object
  /** Only `timestamp` and `signature`, where the caller has signed the request itself. */
  header?: { timestamp?: string; signature?: string }
  /** In ms. */
  timeout?: number
  /** UPLOAD: the form field and the local file. */
  name?: string
  filePath?: string
  /** Changes nothing: of its failure hears only who still waits for it. */
  isReading?: boolean
  /** Not asked for by the user: he hears of no failure. */
  isQuiet?: boolean
  /** The caller tells of a lost connection in his own way. */
  isLossTold?: boolean
  /** The same for these refusals. */
  isRefusalTold?: (refusal: ApiError) => boolean
  /** Only for who has authorised this platform; '' for any user. Anybody else is led to where he can, and nothing is sent. */
  needsAuth?: string
}

type PreparedRequest = RequestOptions & { headers: Record<string, string> }

/** Who waits for the answer. It may come when the user is elsewhere by then. */
class Asker {
  private readonly isHere = sameUser()
  private readonly page = nav.topKey()
  private readonly loading = maskedLoading()
  constructor(private readonly request: RequestOptions) {}

  /** Whoever has left what he was loading isn't told that it failed. That a change didn't work he hears wherever he is, but nobody else. */
  tell(text?: string): void {
    const { isReading, isQuiet } = this.request
    const hasLeft = this.loading?.left || !nav.isOpen(this.page)
    if (this.isHere() && !isQuiet && !(hasLeft && isReading)) toast(text || '请求失败，请稍后重试')
  }
  /** Of a lost connection he hears where he sees what is missing, not on the next page. */
  tellLoss(): void {
    if (!this.request.isReading || [nav.topKey(), ''].includes(this.page)) this.tell('网络错误,请求超时')
  }
  /** The request was sent with the token of a user who is gone. */
  isGone({ headers }: PreparedRequest): boolean {
    return !this.isHere() && (headers.accessToken ?? '') !== session.accessToken()
  }
  goBack(): void {
    if (!this.loading?.left && this.page === nav.topKey()) void nav.back()
  }
}

/** The gateway has put a blank at the end of this path. */
const pathWithBlank = '/api/orderRecoveryRecord/orderRecovery%20'

/** Only the gateway's own requests: nothing that climbs out of "/api/", however it is written. */
export const isGatewayPath = (url: string): boolean =>
  url === pathWithBlank || (/^\/api\/[\w./-]+(\?.*)?$/.test(url) && !url.includes('..'))

async function requestInterceptor(request: RequestOptions): Promise<PreparedRequest> {
  const { method, url, data, header, needsAuth } = request
  if (!isGatewayPath(url)) throw { errMsg: `request:fail invalid path ${url}` } satisfies TransportFailure
  const headers = deviceHeaders()
  if (url.includes('/lzv/')) {
    headers.timestamp = header?.timestamp || String(Date.now())
    const fields = method === 'UPLOAD' ? {} : data
    headers.signature = header?.signature || signParams({ ...fields, timestamp: headers.timestamp }, settings.apiSecret)
  }
  const accessToken = session.accessToken()
  if (accessToken) headers.accessToken = accessToken

  if (needsAuth !== undefined && !(await session.isAuth(needsAuth)))
    throw { errMsg: 'platform auth required', authBlocked: true } satisfies AuthRefusal
  return { ...request, headers }
}

const withQuery = (url: string, fields: object): string => {
  const text = buildQuery(fields as QueryValues)
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}

/** A phone's own requests bring JSON that is read already. */
const parsed = (body: unknown): unknown => {
  if (typeof body !== 'string') return withoutNullRows(body)
  if (!/^\s*[{[]/.test(body)) return body
  try {
    return withoutNullRows(JSON.parse(body))
  } catch {
    return body
  }
}

/** No way of it follows a redirect: the access token is for the gateway alone. */
function transfer({ method, url: path, data, headers, timeout = 60_000, name = '', filePath = '' }: PreparedRequest): Promise<HttpAnswer> {
  const url = settings.apiUrl + path
  if (method === 'UPLOAD') return upload({ url, name, filePath, headers, timeout })
  if (!data) return exchange({ method, url, headers, timeout })
  if (method === 'GET') return exchange({ method, url: withQuery(url, data), headers, timeout })
  return exchange({ method, url, headers: { ...headers, 'Content-Type': 'application/json' }, body: JSON.stringify(data), timeout })
}

let isCutOff = false

/** Answers with the body of a reply whose status is 200–299. */
async function send(request: PreparedRequest): Promise<unknown> {
  const { status, body } = await transfer(request).catch((error: Error) => {
    isCutOff = true
    // What iOS itself says of a phone without a connection doesn't come through the browser's requests.
    const cause = isIos() && !navigator.onLine ? '-1009' : error.message
    throw { errMsg: `request:fail ${cause}` } satisfies TransportFailure
  })
  if (isCutOff) {
    isCutOff = false
    bus.emit('connection:back')
  }
  if (status >= 200 && status < 300) return parsed(body)
  throw { errMsg: `request:fail status ${status}`, statusCode: status, data: parsed(body) } satisfies TransportFailure
}

/** For whoever connects the app with a gateway. A path's query and what was answered may hold what nobody else may read. */
const report = (url: string, status: unknown): void => console.warn('Request failed:', url.replace(/\?.*/, ''), status)

/** Takes every answer with a status of 200–299. */
function responseInterceptor(request: PreparedRequest, body: unknown, asker: Asker): ApiResponse {
  const reply = Object(body) as Partial<ApiResponse>
  const { error } = reply
  if (error?.code === 0 || (reply.body && reply.code === 0)) return reply as ApiResponse
  report(request.url, error?.code ?? 'no envelope')
  if (!(error instanceof Object)) throw body
  if (isLoginExpired(error)) {
    // An answer to an earlier login must not end the present one.
    if ((request.headers.accessToken ?? '') === session.accessToken()) session.logOut()
    throw error
  }
  if (error.code === 2117) asker.goBack()
  // That an authorisation was refused, callers say themselves.
  if (String(error.code) !== '2098' && !request.isRefusalTold?.(error)) asker.tell(error.hint || error.msg)
  throw error
}

/** Takes gates' refusals, lost connections and answers with any other status. */
function responseErrorHandler({ url, isLossTold }: RequestOptions, failure: AuthRefusal | TransportFailure, asker: Asker): never {
  if (!('authBlocked' in failure)) report(url, failure.statusCode ?? failure.errMsg)
  if (!('authBlocked' in failure || isLossTold || failure.errMsg.includes('-1009'))) {
    const error = (failure.data as Partial<ApiResponse> | undefined)?.error
    if (error?.code === 1010) asker.tell(error.msg)
    else asker.tellLoss()
  }
  throw failure
}

/** The only way to the gateway. It never retries, queues or caches. */
export const apiClient = {
  async request<T = unknown>({ data, ...options }: RequestOptions): Promise<ApiResponse<T>> {
    const asker = new Asker(options)
    let request: PreparedRequest
    let body: unknown
    try {
      // As it is now: the page may change it before it goes out.
      request = await requestInterceptor({ ...options, data: data && JSON.parse(JSON.stringify(data)) })
      body = await send(request)
    } catch (failure) {
      return responseErrorHandler(options, failure as AuthRefusal | TransportFailure, asker)
    }
    // What he has begun would go on in the next one's name.
    if (asker.isGone(request)) throw { errMsg: 'user:gone' } satisfies TransportFailure
    return responseInterceptor(request, body, asker) as ApiResponse<T>
  },
}

type Options = Omit<RequestOptions, 'method' | 'url' | 'data' | 'name' | 'filePath'>

/** Reads something. The few that change something say `{ isReading: false }`. */
export const get = <T = unknown>(url: string, fields?: object, options?: Options): Promise<ApiResponse<T>> =>
  apiClient.request({ isReading: true, ...options, method: 'GET', url, data: fields })

/** Reads something, too, where the gateway wants a POST. */
export const query = <T = unknown>(url: string, body?: object, options?: Options): Promise<ApiResponse<T>> =>
  apiClient.request({ isReading: true, ...options, method: 'POST', url, data: body })

/** Changes something for the user: he hears of a failure wherever he is by then. */
export const post = <T = unknown>(url: string, body?: object, options?: Options): Promise<ApiResponse<T>> =>
  apiClient.request({ ...options, method: 'POST', url, data: body })
