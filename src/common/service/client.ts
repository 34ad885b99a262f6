import { bus } from '@/base/bus'
import { CancelledError, HandledError } from '@/base/handledError'
import { rememberUser } from '@/base/rememberUser'
import { settings } from '@/base/settings'
import { buildQuery, type QueryValues } from '@/base/urls'
import { upload } from '@/platform/files'
import { type HttpResponse, sendRequest } from '@/platform/http'
import { isIos } from '@/platform/system'
import { nav, toast } from '@/router'
import { maskedLoading } from '@/router/loading'
import { cleanResponse } from './cleanResponse'
import { deviceHeaders, session } from './session'
import { signParams } from './signature'

/** What a request resolves with. */
export interface ApiResponse<T = unknown> {
  error?: ApiError
  data: T
  /** A few services send no `error`. Their responses have `code` 0 and the payload in `body`. */
  code?: number
  body?: T
}

export interface ApiError {
  /** Failure codes can be numbers or text. */
  code: number | string
  msg?: string
  /** Shown to the user instead of `msg`. */
  hint?: string
}

/** Error codes that any request can fail with. They may arrive as numbers or as text, so compare `String(code)`. */
export const errorCodes = {
  /** The access token is no longer valid. The login page opens by itself. */
  loginExpired: ['2005', '2018'],
  /** An authorisation was refused. No toast is shown, because the callers explain this themselves. */
  authorisationRefused: '2098',
  /** The page that has sent the request closes. */
  closesPage: 2117,
  /** Comes with a status outside 200–299. Its message is shown instead of "网络错误,请求超时". */
  serviceNotice: 1010,
  /** Not from the gateway, but part of `errMsg` when an iPhone is offline. No toast is shown. */
  iosOffline: '-1009',
}

/**
 * What a failed request rejects with. The user has seen a toast, unless none is needed or the caller
 * shows the failure itself.
 */
export class RequestError extends HandledError {
  // Set if the gateway has refused the request.
  declare readonly code?: number | string
  declare readonly msg?: string
  declare readonly hint?: string
  // Set if there was no response, or one that can't be used, for example because its status is outside 200–299.
  declare readonly errMsg?: string
  declare readonly statusCode?: number
  declare readonly data?: unknown
  /** The request wasn't sent, because the user must authorise the platform first. The page for that is already open. */
  declare readonly authBlocked?: boolean

  constructor({ data, ...fields }: Omit<RequestError, keyof Error>) {
    super(fields.errMsg ?? fields.msg ?? String(fields.code))
    Object.assign(this, fields)
    // A response may contain private data. Not being enumerable keeps it out of the console when this error is logged.
    Object.defineProperty(this, 'data', { value: data })
  }
}

/** Makes it safe to read `code`, `msg` and `hint` of a caught error, which may not come from a request. */
export const failureOf = (reason: unknown): Partial<ApiError> => (reason instanceof RequestError ? reason : {})

/**
 * The error with which the gateway refused a request. Undefined if there was no response or no error code: then the
 * gateway may have done what was requested.
 */
export function refusalOf(reason: unknown): Partial<ApiError> | undefined {
  if (!(reason instanceof RequestError)) return undefined
  const refusal = reason.statusCode === undefined ? reason : (reason.data as Partial<ApiResponse> | null)?.error
  return refusal?.code === undefined ? undefined : refusal
}

export const isLoginExpired = (reason: unknown): boolean =>
  errorCodes.loginExpired.includes(String(failureOf(reason).code))
export const isAuthorisationRefused = (reason: unknown): boolean =>
  String(failureOf(reason).code) === errorCodes.authorisationRefused

export interface RequestOptions {
  method: 'GET' | 'POST' | 'UPLOAD'
  /** A path on the gateway: "/api/…". */
  url: string
  /** The JSON body, or the query of a GET request. */
  data?: object
  /** Only needed if the caller signs the request itself. */
  header?: { timestamp?: string; signature?: string }
  /** In ms. */
  timeout?: number
  /** For UPLOAD: the name of the form field, and the path of the local file. */
  name?: string
  filePath?: string
  /**
   * The request only reads data. If it fails, the user sees a toast only while they are still waiting for the response.
   */
  isReading?: boolean
  /** Shows no toast if the request fails, because the user didn't ask for it. */
  isQuiet?: boolean
  /** The caller notifies the user of transport failures, so the client shows no toast for them. */
  handlesNetworkError?: boolean
  /**
   * Returns true for errors of the gateway that the caller shows itself, so that the client shows no toast for them.
   */
  handlesError?: (refusal: ApiError) => boolean
  /**
   * Sends the request only if the user has authorised this platform, or with '' only if they are signed in. Otherwise
   * the page where they can do so opens.
   */
  needsAuth?: string
}

type PreparedRequest = RequestOptions & { headers: Record<string, string> }

/** Remembers which user started a request, on which page. When the response arrives, they may be somewhere else. */
class RequestOrigin {
  private readonly isSameUser = rememberUser()
  private readonly page = nav.topKey()
  private readonly loading = maskedLoading()
  /**
   * Whether the session had just expired. Pages often load again at once after a refused change. The user may already
   * have closed the login page when these requests are refused, too, so they must not open it a second time.
   */
  readonly isAfterExpiry = session.isExpiring()
  constructor(private readonly request: RequestOptions) {}

  /**
   * Shows a toast for a failed request. For a request that only reads data, it is left out if the user has left the
   * page or cancelled the loading. For a failed change it shows on any page, but never to another user.
   */
  showError(text?: string): void {
    const { isReading, isQuiet } = this.request
    const hasLeft = this.loading?.left || !nav.isOpen(this.page)
    if (this.isSameUser() && !isQuiet && !(hasLeft && isReading)) toast(text || '请求失败，请稍后重试')
  }
  /**
   * Shows a toast for a lost connection. If the request only reads data, the toast shows only on the
   * page that lacks the data.
   */
  showNetworkError(): void {
    const isOnPage = this.page === '' || this.page === nav.topKey()
    if (!this.request.isReading || isOnPage) this.showError('网络错误,请求超时')
  }
  /** True if the request was sent with the access token of a user who has since been replaced or has signed out. */
  isGone({ headers }: PreparedRequest): boolean {
    return !this.isSameUser() && (headers.accessToken ?? '') !== session.accessToken()
  }
  goBack(): void {
    if (!this.loading?.left && this.page === nav.topKey()) void nav.back()
  }
}

/** On the gateway, this path ends with a space. */
const pathWithBlank = '/api/orderRecoveryRecord/orderRecovery%20'

/**
 * True for paths below "/api/". Paths that could lead out of it, such as those with ".." or encoded
 * characters, are rejected.
 */
export const isGatewayPath = (url: string): boolean =>
  url === pathWithBlank || (/^\/api\/[\w./-]+(\?.*)?$/.test(url) && !url.includes('..'))

async function requestInterceptor(request: RequestOptions): Promise<PreparedRequest> {
  const { method, url, data, header, needsAuth } = request
  if (!isGatewayPath(url)) throw new RequestError({ errMsg: 'request:fail invalid path' })
  const headers = deviceHeaders()
  if (url.includes('/lzv/')) {
    headers.timestamp = header?.timestamp || String(Date.now())
    const fields = method === 'UPLOAD' ? {} : data
    headers.signature = header?.signature || signParams({ ...fields, timestamp: headers.timestamp }, settings.apiSecret)
  }
  const accessToken = session.accessToken()
  if (accessToken) headers.accessToken = accessToken

  if (needsAuth !== undefined && !(await session.ensureAuthorised(needsAuth)))
    throw new RequestError({ errMsg: 'platform auth required', authBlocked: true })
  return { ...request, headers }
}

const withQuery = (url: string, fields: object): string => {
  const text = buildQuery(fields as QueryValues)
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}

/** On phones, the native HTTP client has already parsed JSON responses. */
const parsed = (body: unknown): unknown => {
  if (typeof body !== 'string') return cleanResponse(body)
  if (!/^\s*[{[]/.test(body)) return body
  try {
    return cleanResponse(JSON.parse(body))
  } catch {
    return body
  }
}

/** Redirects are never followed, because the access token must only be sent to the gateway. */
function transfer({
  method,
  url: path,
  data,
  headers,
  timeout = 60_000,
  name = '',
  filePath = '',
}: PreparedRequest): Promise<HttpResponse> {
  const url = settings.apiUrl + path
  if (method === 'UPLOAD') return upload({ url, name, filePath, headers, timeout })
  if (!data) return sendRequest({ method, url, headers, timeout })
  if (method === 'GET') return sendRequest({ method, url: withQuery(url, data), headers, timeout })
  return sendRequest({
    method,
    url,
    headers: { ...headers, 'Content-Type': 'application/json' },
    body: JSON.stringify(data),
    timeout,
  })
}

let isConnectionLost = false

/** Resolves with the response's body if its status is 200–299, and rejects otherwise. */
async function send(request: PreparedRequest): Promise<unknown> {
  const { status, body } = await transfer(request).catch((error: Error) => {
    isConnectionLost = true
    // Browser requests don't pass on the error code that iOS has for an offline phone, so it is set here.
    const cause = isIos() && !navigator.onLine ? errorCodes.iosOffline : error.message
    throw new RequestError({ errMsg: `request:fail ${cause}` })
  })
  if (isConnectionLost) {
    isConnectionLost = false
    bus.emit('connection:back')
  }
  if (status >= 200 && status < 300) return parsed(body)
  throw new RequestError({ errMsg: `request:fail status ${status}`, statusCode: status, data: parsed(body) })
}

/**
 * Helps developers to connect the app to a gateway. Leaves out the query and the response, because they
 * may contain private data.
 */
const report = (url: string, status: unknown): void => console.warn('Request failed:', url.replace(/\?.*/, ''), status)

/** Handles all responses with a status of 200–299. */
function responseInterceptor(request: PreparedRequest, body: unknown, origin: RequestOrigin): ApiResponse {
  const reply = Object(body) as Partial<ApiResponse>
  const { error } = reply
  if (error?.code === 0 || (reply.body && reply.code === 0)) return reply as ApiResponse
  report(request.url, error?.code ?? 'no envelope')
  if (!(error instanceof Object)) throw new RequestError({ errMsg: 'request:fail no envelope', data: body })
  const refusal = new RequestError(error)
  if (isLoginExpired(refusal)) {
    // A late response to a request from an earlier login must not end the current one.
    const isOfThisLogin = (request.headers.accessToken ?? '') === session.accessToken()
    if (isOfThisLogin && !origin.isAfterExpiry) session.logOut()
    throw refusal
  }
  if (error.code === errorCodes.closesPage) origin.goBack()
  if (!isAuthorisationRefused(refusal) && !request.handlesError?.(error)) origin.showError(error.hint || error.msg)
  throw refusal
}

/** Shows a toast for lost connections and responses with a status outside 200–299. */
function responseErrorHandler(
  { url, handlesNetworkError }: RequestOptions,
  failure: RequestError,
  origin: RequestOrigin,
): void {
  if (failure.authBlocked) return
  report(url, failure.statusCode ?? failure.errMsg)
  if (handlesNetworkError || failure.errMsg?.includes(errorCodes.iosOffline)) return
  const refusal = refusalOf(failure)
  if (refusal?.code === errorCodes.serviceNotice) origin.showError(refusal.msg)
  else origin.showNetworkError()
}

/** Sends requests to the gateway. It never retries, queues or caches them. */
export const apiClient = {
  async request<T = unknown>({ data, ...options }: RequestOptions): Promise<ApiResponse<T>> {
    const origin = new RequestOrigin(options)
    let request: PreparedRequest
    let body: unknown
    try {
      // The data is copied, because the page may change it before the request is sent.
      request = await requestInterceptor({ ...options, data: data && JSON.parse(JSON.stringify(data)) })
      body = await send(request)
    } catch (failure) {
      if (failure instanceof RequestError) responseErrorHandler(options, failure, origin)
      throw failure
    }
    // Otherwise the caller would continue in the name of the next user.
    if (origin.isGone(request)) throw new CancelledError('The user has signed out')
    return responseInterceptor(request, body, origin) as ApiResponse<T>
  },
}

type Options = Omit<RequestOptions, 'method' | 'url' | 'data' | 'name' | 'filePath'>

/** For requests that only read data. The few GET requests that change something pass `{ isReading: false }`. */
export const get = <T = unknown>(url: string, fields?: object, options?: Options): Promise<ApiResponse<T>> =>
  apiClient.request({ isReading: true, ...options, method: 'GET', url, data: fields })

/** For requests that only read data, but that the gateway expects as POST. */
export const query = <T = unknown>(url: string, body?: object, options?: Options): Promise<ApiResponse<T>> =>
  apiClient.request({ isReading: true, ...options, method: 'POST', url, data: body })

/** For requests that change something. If one fails, the user sees a toast, whichever page they are on by then. */
export const post = <T = unknown>(url: string, body?: object, options?: Options): Promise<ApiResponse<T>> =>
  apiClient.request({ ...options, method: 'POST', url, data: body })
