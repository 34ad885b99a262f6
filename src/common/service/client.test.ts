import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { bus } from '@/base/bus'
import { settings } from '@/base/settings'
import { exchange } from '@/platform/http'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { nav, showLoading } from '@/router'
import { toastState } from '@/router/toast'
import { apiClient, get, post, query, type RequestOptions } from './client'
import { platformLinkConversion } from './convertLink'
import { lacksIdentity } from './payments'
import { fetchPddChannelActivityLink, queryChannel44ResourceList } from './pdd'
import { setSession } from './session'
import { signParams } from './signature'

vi.mock('@/platform/http', { spy: true })

const session = { accessToken: vi.fn(), isAuth: vi.fn(), logOut: vi.fn(), device: vi.fn() }
const sent = vi.fn<(request: Request) => Response>()

/** The gateway's next answers. */
const answer = (body: unknown, status = 200) =>
  sent.mockImplementation(() => new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

beforeEach(() => {
  vi.stubGlobal('fetch', async (input: RequestInfo, init?: RequestInit) => sent(new Request(input, init)))
  session.accessToken.mockReturnValue('token')
  session.isAuth.mockReturnValue(true)
  session.device.mockReturnValue({ appStoreChannel: 'store', appVersion: '3.0.2', appPackageName: 'app.test', deviceId: 'phone' })
  setSession(session)
  answer({ error: { code: 0 }, data: 1 })
  toastState.text = ''
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetAllMocks()
  resetStandIns()
})

describe('answers', () => {
  const failure = (code: number | string, texts: object = { msg: '不行', hint: '请重试' }) => ({ error: { code, ...texts } })

  it.each<[string, unknown]>([
    ['an object', { error: { code: 0 }, data: [1] }],
    ['JSON after blanks', '\n {"error":{"code":0},"data":[1]}'],
    ['the form with a body', { code: 0, body: { city: '杭州' } }],
  ])('resolves with the envelope: %s', async (_, body) => {
    answer(body)
    expect(await get('/api/x')).toEqual(typeof body === 'string' ? JSON.parse(body) : body)
  })

  it('loses its null rows also where a phone has read it already', async () => {
    vi.mocked(exchange).mockResolvedValueOnce({ status: 200, body: { error: { code: 0 }, data: [null, { id: 1 }] } })
    expect((await get('/api/x')).data).toEqual([{ id: 1 }])
  })

  it.each<[string, unknown, { isRefusalTold?: typeof lacksIdentity; isQuiet?: true; toast?: string; logOut?: true; back?: true }]>([
    ['a hint comes before the message', failure(500), { toast: '请重试' }],
    ['without a hint', failure(500, { msg: '不行', hint: '' }), { toast: '不行' }],
    ['without a word', failure(500, { msg: null }), { toast: '请求失败，请稍后重试' }],
    ['0 as text is no success', failure('0'), { toast: '请重试' }],
    ['an expired token', failure(2005), { logOut: true }],
    ['an expired token as text', failure('2018'), { logOut: true }],
    ['left to the caller', failure('2098'), {}],
    ['a step back', failure(2117), { toast: '请重试', back: true }],
    ['no step back for a text', failure('2117'), { toast: '请重试' }],
    ['what its caller tells himself', failure('10400'), { isRefusalTold: lacksIdentity }],
    ['and nothing else', failure(500), { isRefusalTold: lacksIdentity, toast: '请重试' }],
    ['what the user hasn’t asked for', failure(2600), { isQuiet: true }],
    ['no envelope', { code: 0 }, {}],
    ['no JSON', '<html>', {}],
  ])('rejects: %s', async (_, body, { isRefusalTold, isQuiet, toast = '', logOut, back }) => {
    const stepBack = vi.spyOn(nav, 'back').mockResolvedValue('done')
    answer(body)
    await expect(post('/api/x', {}, { isRefusalTold, isQuiet })).rejects.toEqual((body as { error?: unknown }).error ?? body)
    expect(toastState.text).toBe(toast)
    expect(session.logOut).toHaveBeenCalledTimes(logOut ? 1 : 0)
    expect(stepBack).toHaveBeenCalledTimes(back ? 1 : 0)
  })

  it.each([
    ['the user has gone on to another page', '请重试'],
    ['the user has given up waiting', ''],
  ])('a late answer leaves the page alone when %s', async (where, toast) => {
    const stepBack = vi.spyOn(nav, 'back').mockResolvedValue('done')
    answer(failure(2117))
    const loading = showLoading('请求中')
    const asked = expect(get('/api/x')).rejects.toMatchObject({ code: 2117 })
    if (where.includes('page')) vi.spyOn(nav, 'topKey').mockReturnValue('next')
    else loading.leave()
    await asked
    loading.hide()
    expect([toastState.text, stepBack.mock.calls]).toEqual([toast, []])
  })

  it('a failed load is told only while its page is open, a failed change wherever the user is', async () => {
    answer(failure(500))
    vi.spyOn(nav, 'topKey').mockReturnValue('closed by now')
    await expect(query('/api/shareList/getMyPage')).rejects.toMatchObject({ code: 500 })
    expect(toastState.text).toBe('')
    await expect(post('/api/shareList/save')).rejects.toMatchObject({ code: 500 })
    expect(toastState.text).toBe('请重试')
  })

  it('who comes next hears of no failure of the user before him', async () => {
    answer(failure(500))
    const asked = expect(post('/api/shareList/save')).rejects.toMatchObject({ code: 500 })
    bus.emit('user:gone')
    await asked
    expect(toastState.text).toBe('')
  })

  it('what a user has begun goes no further once another one is there, whose own requests do', async () => {
    const begun = expect(get('/api/shareList/getGoodsPage')).rejects.toEqual({ errMsg: 'user:gone' })
    session.accessToken.mockReturnValue('next')
    const own = get('/api/user/getBaseInfo')
    bus.emit('user:gone')
    await begun
    expect((await own).data).toBe(1)
  })

  it('an answer to an earlier login leaves the present one alone', async () => {
    session.accessToken.mockReturnValueOnce('earlier')
    answer(failure(2005))
    await expect(get('/api/x')).rejects.toMatchObject({ code: 2005 })
    expect(session.logOut).not.toHaveBeenCalled()
  })
})

describe('failures on the way', () => {
  it.each<[string, { body?: unknown; status?: number; isLossTold?: boolean; toast: string }]>([
    ['a bad status', { status: 502, body: 'Bad Gateway', toast: '网络错误,请求超时' }],
    ['a bad status with words of its own', { status: 500, body: { error: { code: 1010, msg: '系统维护中' } }, toast: '系统维护中' }],
    ['what its caller tells himself', { status: 500, isLossTold: true, toast: '' }],
  ])('%s', async (_, { body = {}, status, isLossTold, toast }) => {
    answer(body, status)
    await expect(post('/api/x', undefined, { isLossTold })).rejects.toEqual({ errMsg: expect.any(String), statusCode: status, data: body })
    expect(toastState.text).toBe(toast)
  })

  it('a lost connection is told, but not on an iPhone that is offline', async () => {
    sent.mockImplementation(() => {
      throw new TypeError('Failed to fetch')
    })
    setStandIns({ system: 'ios' })
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
    await expect(get('/api/x')).rejects.toEqual({ errMsg: expect.stringContaining('-1009') })
    expect(toastState.text).toBe('')
    await expect(get('/api/x')).rejects.toEqual({ errMsg: expect.any(String) })
    expect(toastState.text).toBe('网络错误,请求超时')
  })

  it('a lost connection is told where something is missing for it, not on the next page', async () => {
    sent.mockImplementation(() => {
      throw new TypeError('Failed to fetch')
    })
    vi.spyOn(nav, 'isOpen').mockReturnValue(true)
    const top = vi.spyOn(nav, 'topKey').mockReturnValue('list')
    const begun = expect(get('/api/x')).rejects.toBeTruthy()
    top.mockReturnValue('goods')
    await begun
    expect(toastState.text).toBe('')
    await expect(get('/api/x')).rejects.toBeTruthy()
    expect(toastState.text).toBe('网络错误,请求超时')
  })

  it('a request ends after its time', async () => {
    vi.useFakeTimers()
    const aborted = ({ signal }: Request) => new Promise((_, fail) => signal.addEventListener('abort', fail))
    vi.stubGlobal('fetch', (input: RequestInfo, init?: RequestInit) => aborted(new Request(input, init)))
    const late = expect(post('/api/x', {}, { timeout: 30_000 })).rejects.toEqual({ errMsg: expect.any(String) })
    await vi.advanceTimersByTimeAsync(29_999)
    expect(toastState.text).toBe('')
    await vi.advanceTimersByTimeAsync(1)
    await late
    expect(toastState.text).toBe('网络错误,请求超时')
  })
})

describe('what goes out', () => {
  const headers = () => Object.fromEntries([...sent.mock.lastCall![0].headers].map(([name, value]) => [name.toLowerCase(), value]))

  it('tells the phone and the user, and signs only for the own services', async () => {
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
  ])('signs %s with its time', async (_, options, arriving) => {
    await apiClient.request(options)
    const { timestamp, signature } = headers()
    expect(Number(timestamp)).toBeCloseTo(Date.now(), -4)
    expect(signature).toBe(signParams({ ...arriving, timestamp }, settings.apiSecret))
    expect(signature).not.toBe(signParams({ ...arriving, timestamp }, 'another secret'))
  })

  it('leaves a signature of the caller alone', async () => {
    await apiClient.request({ method: 'GET', url: '/api/lzv/x', header: { timestamp: '5', signature: 'own' } })
    expect(headers()).toMatchObject({ timestamp: '5', signature: 'own' })
  })

  it('the access token follows no redirect to another host', async () => {
    await post('/api/x', {})
    expect(sent.mock.lastCall![0].redirect).toBe('error')
  })

  it('the body as it was when the request was made', async () => {
    const queryParams = { menuId: 1 }
    const asked = post('/api/roz/jd/queryMenuGoodsList', { queryParams })
    queryParams.menuId = 2
    await asked
    expect(await sent.mock.lastCall![0].json()).toEqual({ queryParams: { menuId: 1 } })
  })

  it.each(['https://elsewhere.example/api/x', '//elsewhere.example/api/x', '/api/../admin', '/api/%2e%2e/admin', '/api/.\t./admin'])(
    'only to the gateway: not %s',
    async (url) => {
      await expect(get(url)).rejects.toHaveProperty('errMsg')
      expect(sent).not.toHaveBeenCalled()
    },
  )
})

it.each([
  ['PDD', () => queryChannel44ResourceList({ channelType: 44 })],
  ['PDD', () => fetchPddChannelActivityLink({ channelType: 62 })],
  ['JD', () => platformLinkConversion({ allianceType: 'JD', param: '1', paramType: 0 })],
])('asks nothing of %s that the user hasn’t authorised', async (platform, ask) => {
  session.isAuth.mockReturnValue(false)
  await expect(ask()).rejects.toMatchObject({ authBlocked: true })
  expect(session.isAuth).toHaveBeenCalledWith(platform)
  expect(sent).not.toHaveBeenCalled()
  expect(toastState.text).toBe('')
})
