import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'
import { instantGateway } from '../../../test/instantGateway'
import { buildElementKey, popupElementKey } from './elementKeys'
import { CUSTOM, TRACK_EVENT } from './events'
import { TRACK_CONFIG, type TrackedEvent } from './trackConfig'
import { Tracker } from './tracker'

const home = 'pages/home/index'
const search = 'pages/home/search-history'
let gateway: ReturnType<typeof instantGateway>

beforeEach(async () => {
  vi.useFakeTimers()
  gateway = instantGateway()
  setStandIns({ tracking: true })
  connectSession()
  useSystemStore().$patch({
    deviceId: 'device-1',
    appStoreChannel: 'web',
    systemInfo: { appVersion: '3.0.2', brand: 'Sample', model: 'S1' },
  })
  localStorage.clear()
  // This page isn't tracked.
  await nav.relaunch('/pages/goods/detail')
})
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const setConfig = (config: object) => {
  gateway.answers = { '/lzParam/getByKey': { paramValue: JSON.stringify(config) } }
}
async function start(config: object = { enabled: true }) {
  setConfig(config)
  gateway.take(TRACK_CONFIG.URL)
  const tracker = new Tracker()
  tracker.init()
  tracker.onAppLaunch()
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(0)
  return tracker
}

/** Resolves with the reports that are sent until the next one is due. */
async function reports() {
  await vi.advanceTimersByTimeAsync(TRACK_CONFIG.FLUSH_INTERVAL)
  return gateway.take<{ events: TrackedEvent[] }>(TRACK_CONFIG.URL)
}
/** Resolves with the events in these reports, without the launch. */
async function sent() {
  return (await reports())
    .flatMap((report) => report.body.events)
    .filter(({ name }) => name !== 'app_launch')
    .map(({ ts: _, sessionId: __, props, ...event }) => ({ ...event, ...(props && { props: JSON.parse(props) }) }))
}
const stored = () =>
  (storage.get(TRACK_CONFIG.PERSIST_KEY) as { events: TrackedEvent[] } | undefined)?.events.map(
    ({ elementKey }) => elementKey,
  )

describe('names', () => {
  it.each<[Parameters<typeof buildElementKey>, string]>([
    [['topBanner', {}, { index: 2 }], '顶部Banner:帧3'],
    [['focus', { name: '大促' }, { pos: 'left', index: 0 }], '焦点图左轮播:大促'],
    [['focus', {}, { pos: 'home-focus-rt' }], '焦点图右'],
    [['goods', { title: '栗子' }, { platform: 'JD' }], '商品-京东'],
    [['hotMore', null, { name: '热销好货更多' }], '热销好货更多'],
    [['roz', { name: '淘宝' }, { name: '编辑' }], '金刚区-编辑'],
    [['tofu', { id: 7 }, {}], '豆腐块-7'],
    [['header', null, {}], '首页头部'],
  ])('returns the key of a home page element for %j', (args, key) => {
    expect(buildElementKey(...args)).toBe(key)
  })

  it.each<[Parameters<typeof popupElementKey>, string]>([
    [['linkJump', '88', 'show', { platform: 'TAOBAO' }], '转链过渡弹窗:淘宝-展示'],
    [['goodsPopup', '88', 'close', { platform: 'OTHER' }], '转链口令弹窗:OTHER-关闭'],
    [['box', 7, 'show', { title: '' }], '宫格弹窗:7-展示'],
    [['clipboard', 'noCommission', 'show', {}], '剪贴板弹窗-无佣金-展示'],
  ])('returns the key of a popup event for %j', (args, key) => {
    expect(popupElementKey(...args)).toBe(key)
  })
})

it('sends nothing until the operators switch it on, and then reports the launch', async () => {
  const tracker = await start({ enabled: false })
  tracker.trackCustom('too early')
  expect(await reports()).toEqual([])
  setConfig({ enabled: true, modules: { popup: false } })
  tracker.onAppShow()
  await vi.advanceTimersByTimeAsync(0)
  tracker.trackPopupEvent('ad', 1, 'show')
  tracker.trackCustom('消息播报-关闭')
  const [report] = await reports()
  expect(report?.body).toMatchObject({
    platform: 1,
    appVersion: '3.0.2',
    manufacturer: 'Sample',
    model: 'S1',
    net: 'wifi',
    events: [
      { name: 'app_launch', props: '{"cold":true,"delayed":true}' },
      { name: CUSTOM, elementKey: '消息播报-关闭' },
    ],
  })
  expect(report?.headers).toMatchObject({ app_device_id: 'device-1', app_store_channel: 'web' })
  expect(report?.headers).not.toHaveProperty('accessToken')
})

describe('pages', () => {
  it('names a page after the home page element that opened it, and reports how long it was visible', async () => {
    const tracker = await start()
    tracker._onPageShow(home)
    await vi.advanceTimersByTimeAsync(3000)
    tracker.trackHomeElement(CUSTOM, 'header', null, { name: '搜索', target: `/${search}` })
    tracker._onPageShow(search, { id: '5', q: 'a b', keyword: '卡号 6222', x: '' })
    await vi.advanceTimersByTimeAsync(2000)
    // From there the user opens a page that isn't tracked.
    tracker._onPageShow('pages/goods/detail', { id: '1' })
    expect(await sent()).toEqual([
      { name: 'page_view', page: '首页', props: { path: home } },
      expect.objectContaining({ name: CUSTOM, page: '首页', elementKey: '首页头部-搜索' }),
      { name: 'page_duration', page: '首页', durationMs: 3000 },
      { name: 'page_view', page: '搜索', referrer: '首页', props: { path: search, query: 'id=5&q=a%20b' } },
      { name: 'page_duration', page: '搜索', durationMs: 2000 },
    ])
  })

  it('forgets the tapped element after 10 s', async () => {
    const tracker = await start()
    tracker._onPageShow(home)
    tracker.trackHomeElement(CUSTOM, 'header', null, { name: '搜索' })
    await vi.advanceTimersByTimeAsync(11_000)
    tracker._onPageShow(search)
    expect((await sent()).map(({ name }) => name)).toEqual(['page_view', CUSTOM, 'page_duration'])
  })

  it('starts with the page that is open when the operators’ settings have loaded', async () => {
    await nav.relaunch('/pages/life/index')
    const tracker = await start()
    await vi.advanceTimersByTimeAsync(1000)
    tracker.onAppHide()
    expect(await sent()).toEqual([
      { name: 'page_view', page: '本地生活', props: { path: 'pages/life/index' } },
      { name: 'page_duration', page: '本地生活', durationMs: 1000 },
      { name: 'session_end', durationMs: 1000 },
    ])
  })

  it('reports a tab change with the tab’s name', async () => {
    await start()
    await nav.switchTab('/pages/my/index')
    expect(await sent()).toEqual([{ name: 'tab_click', elementKey: '我的' }])
  })
})

it('reports each banner once per session, and starts a new session after half an hour in the background', async () => {
  const tracker = await start()
  const show = () => tracker.trackHomeBannerExposure('topBanner', {}, { index: 2 })
  const pauseFor = async (ms: number) => {
    tracker.onAppHide()
    await vi.advanceTimersByTimeAsync(ms)
    tracker.onAppShow()
    show()
  }
  show()
  await pauseFor(TRACK_CONFIG.SESSION_TIMEOUT - 1)
  await reports()
  await pauseFor(TRACK_CONFIG.SESSION_TIMEOUT)
  const reported = (await reports()).flatMap((report) => report.body.events)
  expect(reported.map(({ name, props }) => `${name} ${props ?? ''}`)).toEqual([
    'session_end ',
    'app_launch {"cold":false,"backgroundMs":1800000}',
    expect.stringContaining(TRACK_EVENT.BANNER_EXPOSURE),
  ])
})

describe('delivery', () => {
  const keys = (from: number, to: number) => Array.from({ length: to - from }, (_, n) => `${from + n}`)
  const track = (tracker: Tracker, from: number, to: number) => {
    for (const key of keys(from, to)) tracker.trackCustom(key)
  }

  it('keeps the newest 500 events in order while offline, and still sends them after the app was killed during a report', async () => {
    const tracker = await start({ enabled: true, flushThreshold: 500 })
    gateway.answers[TRACK_CONFIG.URL] = () => Promise.reject(new Error('offline'))
    track(tracker, 0, 600)
    await reports()
    expect(stored()).toEqual(keys(100, 600))

    gateway.answers[TRACK_CONFIG.URL] = () => new Promise(() => {})
    await reports()
    track(tracker, 600, 601)
    await vi.advanceTimersByTimeAsync(TRACK_CONFIG.PERSIST_DEBOUNCE)
    // The app is killed here, while a report is being sent. Whether that arrives is unknown.
    expect(stored()).toEqual(keys(101, 601))
    vi.clearAllTimers()

    await start()
    const reported: unknown[] = []
    for (let round = 0; round < 6; round++) reported.push(...(await sent()).map(({ elementKey }) => elementKey))
    // The event for the new launch has replaced the oldest one.
    expect(reported).toEqual(keys(102, 601))
    expect(stored()).toBeUndefined()
  })

  it('waits for the device id', async () => {
    useSystemStore().deviceId = ''
    const tracker = await start()
    track(tracker, 0, 1)
    expect(await sent()).toEqual([])
    useSystemStore().deviceId = 'late'
    expect(await sent()).toHaveLength(1)
  })

  it('sends the access token only in the header', async () => {
    useUserStore().accessToken = 'secret'
    const tracker = await start()
    tracker.trackHomeElement(TRACK_EVENT.BANNER_CLICK, 'topBanner', {
      linkUrl: 'https://a.example/?accessToken=secret&b=1',
    })
    const [report] = await reports()
    expect(report?.headers).toMatchObject({ accessToken: 'secret' })
    expect(report?.body.events.at(-1)?.props).toContain('https://a.example/?accessToken=&b=1')
  })
})
