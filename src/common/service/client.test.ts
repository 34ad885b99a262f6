import { inspect } from 'node:util'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { bus } from '@/base/bus'
import { CancelledError } from '@/base/handledError'
import { settings } from '@/base/settings'
import { sendRequest } from '@/platform/http'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { type Loading, nav, showLoading } from '@/router'
import { toastState } from '@/router/toast'
import { apiClient, get, post, query, type RequestOptions } from './client'
import { platformLinkConversion } from './convertLink'
import { lacksIdentity } from './payments'
import { fetchPddChannelActivityLink, queryChannel44ResourceList } from './pdd'
import { setSession } from './session'
import { signParams } from './signature'

vi.mock('@/platform/http', { spy: true })

const session = {
  accessToken: vi.fn(),
  ensureAuthorised: vi.fn(),
  logOut: vi.fn(),
  isExpiring: vi.fn(),
  device: vi.fn(),
}
const sent = vi.fn<(request: Request) => Response>()

/** Sets the gateway's next responses. */
const respondWith = (body: unknown, status = 200) =>
  sent.mockImplementation(() => new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

beforeEach(() => {
  vi.stubGlobal('fetch', async (input: RequestInfo, init?: RequestInit) => sent(new Request(input, init)))
  session.accessToken.mockReturnValue('token')
  session.ensureAuthorised.mockResolvedValue(true)
  session.device.mockReturnValue({
    appStoreChannel: 'store',
    appVersion: '3.0.2',
    appPackageName: 'app.test',
    deviceId: 'phone',
  })
  setSession(session)
  respondWith({ error: { code: 0 }, data: 1 })
  toastState.text = ''
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetAllMocks()
  resetStandIns()
})

describe('responses', () => {
  const failure = (code: number | string, texts: object = { msg: '不行', hint: '请重试' }) => ({
    error: { code, ...texts },
  })

  it.each<[string, unknown]>([
    ['a JSON object', { error: { code: 0 }, data: [1] }],
    ['JSON after whitespace', '\n {"error":{"code":0},"data":[1]}'],
    ['a payload in `body`', { code: 0, body: { city: '杭州' } }],
  ])('resolves with the parsed response for %s', async (_, body) => {
    respondWith(body)
    expect(await get('/api/x')).toEqual(typeof body === 'string' ? JSON.parse(body) : body)
  })

  it('removes null rows from responses that the native HTTP client has already parsed', async () => {
    vi.mocked(sendRequest).mockResolvedValueOnce({ status: 200, body: { error: { code: 0 }, data: [null, { id: 1 }] } })
    expect((await get('/api/x')).data).toEqual([{ id: 1 }])
  })

  it.each<
    [
      string,
      unknown,
      { handlesError?: typeof lacksIdentity; isQuiet?: true; toast?: string; logOut?: true; back?: true },
    ]
  >([
    ['and shows the hint instead of the message', failure(500), { toast: '请重试' }],
    ['and shows the message if there is no hint', failure(500, { msg: '不行', hint: '' }), { toast: '不行' }],
    ['and shows a default text if there is neither', failure(500, { msg: null }), { toast: '请求失败，请稍后重试' }],
    ["for the code '0', which as text isn't a success", failure('0'), { toast: '请重试' }],
    ['and signs the user out if the token has expired', failure(2005), { logOut: true }],
    ['and signs the user out if the code for that is text', failure('2018'), { logOut: true }],
    ['without a toast for code 2098', failure('2098'), {}],
    ['and closes the page for code 2117', failure(2117), { toast: '请重试', back: true }],
    ["and leaves the page open for the code '2117'", failure('2117'), { toast: '请重试' }],
    ['without a toast if the caller handles the error', failure('10400'), { handlesError: lacksIdentity }],
    [
      'and shows an error that the caller does not handle',
      failure(500),
      { handlesError: lacksIdentity, toast: '请重试' },
    ],
    ['without a toast if the request is quiet', failure(2600), { isQuiet: true }],
    ['for a response without an error object', { code: 0 }, {}],
    ['for a response that is not JSON', '<html>', {}],
  ])('rejects %s', async (_, body, { handlesError, isQuiet, toast = '', logOut, back }) => {
    const stepBack = vi.spyOn(nav, 'back').mockResolvedValue('done')
    respondWith(body)
    const { error } = body as { error?: object }
    await expect(post('/api/x', {}, { handlesError, isQuiet })).rejects.toMatchObject(error ?? { data: body })
    expect(toastState.text).toBe(toast)
    expect(session.logOut).toHaveBeenCalledTimes(logOut ? 1 : 0)
    expect(stepBack).toHaveBeenCalledTimes(back ? 1 : 0)
  })

  it.each<[string, leave: (loading: Loading) => void, toast: string]>([
    ['the user has opened another page', () => vi.spyOn(nav, 'topKey').mockReturnValue('next'), '请重试'],
    ['the user has cancelled the loading', (loading) => loading.leave(), ''],
  ])('does not close the page on a late response when %s', async (_, leave, toast) => {
    const stepBack = vi.spyOn(nav, 'back').mockResolvedValue('done')
    respondWith(failure(2117))
    const loading = showLoading('请求中')
    const request = expect(get('/api/x')).rejects.toMatchObject({ code: 2117 })
    leave(loading)
    await request
    loading.hide()
    expect([toastState.text, stepBack.mock.calls]).toEqual([toast, []])
  })

  it('shows a toast for a failed read only while its page is open, and for a failed change on any page', async () => {
    respondWith(failure(500))
    vi.spyOn(nav, 'topKey').mockReturnValue('closed by now')
    await expect(query('/api/shareList/getMyPage')).rejects.toMatchObject({ code: 500 })
    expect(toastState.text).toBe('')
    await expect(post('/api/shareList/save')).rejects.toMatchObject({ code: 500 })
    expect(toastState.text).toBe('请重试')
  })

  it('shows the next user no toast for a request of the previous one', async () => {
    respondWith(failure(500))
    const request = expect(post('/api/shareList/save')).rejects.toMatchObject({ code: 500 })
    bus.emit('user:gone')
    await request
    expect(toastState.text).toBe('')
  })

  it('rejects the requests of the previous user, but not those of the next one', async () => {
    const request = expect(get('/api/shareList/getGoodsPage')).rejects.toBeInstanceOf(CancelledError)
    session.accessToken.mockReturnValue('next')
    const own = get('/api/user/getBaseInfo')
    bus.emit('user:gone')
    await request
    expect((await own).data).toBe(1)
  })

  it.each([
    ['comes from an earlier login', () => session.accessToken.mockReturnValueOnce('earlier')],
    ['was sent right after the session has expired', () => session.isExpiring.mockReturnValueOnce(true)],
  ])('does not end the session when a refused request %s', async (_, prepare) => {
    prepare()
    respondWith(failure(2005))
    await expect(get('/api/x')).rejects.toMatchObject({ code: 2005 })
    expect(session.logOut).not.toHaveBeenCalled()
  })
})

describe('transport failures', () => {
  it.each<[string, { body?: unknown; status?: number; handlesNetworkError?: boolean; toast: string }]>([
    ['shows a network error for a bad status', { status: 502, body: 'Bad Gateway', toast: '网络错误,请求超时' }],
    [
      'shows the message of error 1010',
      { status: 500, body: { error: { code: 1010, msg: '系统维护中' } }, toast: '系统维护中' },
    ],
    ['shows nothing if the caller notifies the user', { status: 500, handlesNetworkError: true, toast: '' }],
  ])('%s', async (_, { body = {}, status, handlesNetworkError, toast }) => {
    respondWith(body, status)
    await expect(post('/api/x', undefined, { handlesNetworkError })).rejects.toMatchObject({
      errMsg: expect.any(String),
      statusCode: status,
      data: body,
    })
    expect(toastState.text).toBe(toast)
  })

  it('keeps the response of a failed request out of the console', async () => {
    const data = { mobile: '13800138000' }
    respondWith({ error: { code: 500 }, data }, 500)
    const failure = await get('/api/x').catch((reason) => reason)
    expect(failure.data.data).toEqual(data)
    expect(inspect(failure) + JSON.stringify(failure)).not.toContain(data.mobile)
  })

  it('shows a toast for a lost connection, but not on an offline iPhone', async () => {
    sent.mockImplementation(() => {
      throw new TypeError('Failed to fetch')
    })
    setStandIns({ system: 'ios' })
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
    await expect(get('/api/x')).rejects.toMatchObject({ errMsg: expect.stringContaining('-1009') })
    expect(toastState.text).toBe('')
    await expect(get('/api/x')).rejects.toMatchObject({ errMsg: expect.any(String) })
    expect(toastState.text).toBe('网络错误,请求超时')
  })

  it('shows a toast for a lost connection on the page that lacks the data, but not on the next one', async () => {
    sent.mockImplementation(() => {
      throw new TypeError('Failed to fetch')
    })
    vi.spyOn(nav, 'isOpen').mockReturnValue(true)
    const top = vi.spyOn(nav, 'topKey').mockReturnValue('list')
    const request = expect(get('/api/x')).rejects.toBeTruthy()
    top.mockReturnValue('goods')
    await request
    expect(toastState.text).toBe('')
    await expect(get('/api/x')).rejects.toBeTruthy()
    expect(toastState.text).toBe('网络错误,请求超时')
  })

  it('rejects when the request times out', async () => {
    vi.useFakeTimers()
    const aborted = ({ signal }: Request) => new Promise((_, fail) => signal.addEventListener('abort', fail))
    vi.stubGlobal('fetch', (input: RequestInfo, init?: RequestInit) => aborted(new Request(input, init)))
    const request = expect(post('/api/x', {}, { timeout: 30_000 })).rejects.toMatchObject({
      errMsg: expect.any(String),
    })
    await vi.advanceTimersByTimeAsync(29_999)
    expect(toastState.text).toBe('')
    await vi.advanceTimersByTimeAsync(1)
    await request
    expect(toastState.text).toBe('网络错误,请求超时')
  })
})

describe('requests', () => {
  const headers = () =>
    Object.fromEntries([...sent.mock.lastCall![0].headers].map(([name, value]) => [name.toLowerCase(), value]))

  it('send the device and the access token in their headers, and a signature only to /lzv/ paths', async () => {
    await get('/api/x', { page: 1, keyword: '你 好', none: undefined })
    expect(sent.mock.lastCall![0].url).toBe(`${settings.apiUrl}/api/x?page=1&keyword=${encodeURIComponent('你 好')}`)
    expect(headers()).toMatchObject({
      channel: '0',
      app_store_channel: 'store',
      app_version: '3.0.2',
      app_package_name: 'app.test',
      app_device_id: 'phone',
      accesstoken: 'token',
    })
    expect(headers()).not.toHaveProperty('signature')
    session.accessToken.mockReturnValue('')
    await get('/api/x')
    expect(headers()).not.toHaveProperty('accesstoken')
  })

  it.each<[string, RequestOptions, object]>([
    ['a query', { method: 'GET', url: '/api/lzv/x', data: { b: 1, a: '二' } }, { a: '二', b: '1' }],
    [
      'a body',
      { method: 'POST', url: '/api/lzv/x', data: { list: [{ id: 1 }], off: false, timestamp: 5 } },
      { off: false, list: [{ id: 1 }] },
    ],
  ])('sign %s together with its timestamp', async (_, options, arriving) => {
    await apiClient.request(options)
    const { timestamp, signature } = headers()
    expect(Number(timestamp)).toBeCloseTo(Date.now(), -4)
    expect(signature).toBe(signParams({ ...arriving, timestamp }, settings.apiSecret))
    expect(signature).not.toBe(signParams({ ...arriving, timestamp }, 'another secret'))
  })

  it('keep a signature that the caller has made', async () => {
    await apiClient.request({ method: 'GET', url: '/api/lzv/x', header: { timestamp: '5', signature: 'own' } })
    expect(headers()).toMatchObject({ timestamp: '5', signature: 'own' })
  })

  it('do not follow redirects, so that no other host gets the access token', async () => {
    await post('/api/x', {})
    expect(sent.mock.lastCall![0].redirect).toBe('error')
  })

  it('send the body as it was when the request was made', async () => {
    const queryParams = { menuId: 1 }
    const request = post('/api/roz/jd/queryMenuGoodsList', { queryParams })
    queryParams.menuId = 2
    await request
    expect(await sent.mock.lastCall![0].json()).toEqual({ queryParams: { menuId: 1 } })
  })

  it.each([
    'https://elsewhere.example/api/x',
    '//elsewhere.example/api/x',
    '/api/../admin',
    '/api/%2e%2e/admin',
    '/api/.\t./admin',
  ])('are not sent to %s, which is no gateway path', async (url) => {
    await expect(get(url)).rejects.toHaveProperty('errMsg')
    expect(sent).not.toHaveBeenCalled()
  })
})

it.each([
  ['PDD', () => queryChannel44ResourceList({ channelType: 44 })],
  ['PDD', () => fetchPddChannelActivityLink({ channelType: 62 })],
  ['JD', () => platformLinkConversion({ allianceType: 'JD', param: '1', paramType: 0 })],
])('sends no request that needs %s if the user has not authorised that platform', async (platform, ask) => {
  session.ensureAuthorised.mockResolvedValue(false)
  await expect(ask()).rejects.toMatchObject({ authBlocked: true })
  expect(session.ensureAuthorised).toHaveBeenCalledWith(platform)
  expect(sent).not.toHaveBeenCalled()
  expect(toastState.text).toBe('')
})
