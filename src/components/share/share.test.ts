import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { handedOver, type StandIns, setStandIns, standIns } from '@/platform/standIns'
import { loadingState } from '@/router/loading'
import AppPopup from '@/router/popup.vue'
import { toastState } from '@/router/toast'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import SharePanel from './index.vue'
import { fetchShareImage } from './shareImages'
import type { ShareInfo, ShareType } from './targets'

const pictures = ['https://a.example/1.png', 'https://a.example/2.png', 'https://a.example/3.png']
const page: ShareInfo = { title: '<b>Title</b>', summary: 'Summary', href: 'https://a.example/x' }
const video: ShareInfo = {
  title: 'Title',
  summary: 'Summary',
  videoUrl: 'https://a.example/x.mp4',
  linkImage: 'https://a.example/t.png',
}

beforeEach(() => {
  toastState.text = ''
  vi.spyOn(console, 'warn').mockReturnValue()
  const originalFetch = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const url = input instanceof Request ? input.url : String(input)
    if (!url.startsWith('https://a.example')) return originalFetch(input, init)
    return url.includes('missing') ? new Response('', { status: 404 }) : new Response('picture')
  })
})

afterEach(() => vi.restoreAllMocks())

const openPanel = (props: InstanceType<typeof SharePanel>['$props']) => {
  const panel = mount(SharePanel, { props, global: { components: { AppPopup } } })
  panel.vm.open()
  return panel
}

/** What other apps have received, decoded. Files for the album are left out. */
const shared = () =>
  handedOver.filter((link) => !link.startsWith('blob:')).map((link) => decodeURIComponent(link.replaceAll('+', ' ')))

it.each<[target: string, type: ShareType, info: ShareInfo, phone: Partial<StandIns>, expected: RegExp]>([
  ['wx', 0, page, {}, /^weixin:.*WXSceneSession.*type=0&title=Title&summary=Summary&href=https:\/\/a.example\/x/],
  ['wx', 0, { ...page, linkImage: null as never }, {}, /^weixin:.*type=0&title=Title/],
  ['pyq', 0, page, {}, /^weixin:.*WXSceneTimeline.*type=0&title=Title&summary=Summary&href=https:\/\/a.example\/x/],
  ['pyq', 1, page, {}, /^weixin:.*WXSceneTimeline.*type=1&summary=Summary$/],
  ['wx', 4, video, {}, /^weixin:.*type=4.*thumb=blob:.*media=https:\/\/a.example\/x.mp4/],
  ['wx', 2, { images: pictures }, {}, /^share:\/\/wechat.*(file=.*){3}/],
  ['wx', 2, { images: pictures }, { system: 'ios' }, /^share:\/\/system.*(file=.*){3}/],
  ['wx', 2, { imageUrl: pictures[0] }, { system: 'ios' }, /^weixin:.*WXSceneSession.*type=2&media=blob/],
  ['qq', 0, page, {}, /^mqqapi:.*title=Title&summary=Summary&href=/],
  ['qq', 0, page, { system: 'ios' }, /^share:\/\/system\?title=Title&text=Summary&href=https/],
  ['qq', 2, { images: pictures }, {}, /^share:\/\/qq.*(file=.*){3}/],
  ['more', 0, page, {}, /^share:\/\/system\?title=&text=Summary&href=https/],
  ['qt', 2, { imageUrl: pictures[0] }, {}, /^share:\/\/system.*file=blob/],
])('shares with the target "%s" and the type %i', async (target, type, info, phone, expected) => {
  setStandIns(phone)
  const panel = openPanel({ type, info })
  expect(await panel.vm.change({ type: target })).toBe(true)
  expect(shared()).toEqual([expect.stringMatching(expected)])
  expect(toastState.text).toBe('')
  expect(panel.emitted()).toMatchObject({ close: [[]], change: [[{ type: target === 'qt' ? 'more' : target }]] })
})

it.each<[string, target: string, ShareInfo, phone: Partial<StandIns>, hint: string, events: string[]]>([
  [
    'WeChat is not installed',
    'pyq',
    { images: pictures },
    { missingApps: ['com.tencent.mm'] },
    '请先安装微信',
    ['close'],
  ],
  [
    'QQ is not installed',
    'qq',
    { images: pictures },
    { missingApps: ['com.tencent.mobileqq'] },
    '请先安装QQ',
    ['close'],
  ],
  [
    'the album rejects pictures to share',
    'wx',
    { images: pictures },
    { album: 'refuses' },
    '3张保存失败',
    ['close', 'change'],
  ],
  [
    'the album rejects pictures to save',
    'xc',
    { images: pictures },
    { album: 'refuses' },
    '保存失败',
    ['close', 'change'],
  ],
  ['the picture does not exist', 'more', { imageUrl: 'https://a.example/missing' }, {}, '图片下载失败', ['close']],
  ['there is no picture to share', 'wx', {}, {}, '图片准备失败', ['close', 'change']],
  ['there is no picture to save', 'xc', {}, {}, '图片准备失败', ['close', 'change']],
  ['there is no list of pictures to save', 'plbc', {}, {}, '暂无图片', ['close', 'change']],
  [
    'the other app cannot take the pictures',
    'wx',
    { images: pictures },
    { share: 'fails' },
    '分享失败',
    ['close', 'change'],
  ],
])('shows a toast when %s', async (_, target, info, phone, hint, events) => {
  setStandIns(phone)
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 500 })
  const panel = openPanel({ info })
  expect(await panel.vm.change({ type: target })).toBe(false)
  vi.useRealTimers()
  expect(toastState.text).toBe(hint)
  expect(shared()).toEqual([])
  expect(Object.keys(panel.emitted())).toEqual(events)
  expect(loadingState.show).toBe(false)
})

it('shares the pictures that could be downloaded, and shows how many failed', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 500 })
  await openPanel({
    info: { images: [pictures[0]!, 'https://a.example/missing', 'http://192.168.1.1/x.png'] },
  }).vm.change({ type: 'wx' })
  vi.useRealTimers()
  expect(toastState.text).toBe('2张保存失败')
  expect(shared()).toEqual([expect.stringMatching(/^share:\/\/wechat\?title=&text=&href=&file=[^&]*$/)])
})

it.each([
  'http://localhost/x',
  'http://a@127.1/x',
  'https://172.16.0.1',
  'http://[::1]:80/x',
  'http://[fd00::1]/x',
  'file:///x',
])('never downloads %s', async (url) => {
  await expect(fetchShareImage(url)).rejects.toThrow('IMAGE_URL_BLOCKED')
  expect(fetch).not.toHaveBeenCalled()
})

it('gives up on a picture that does not load after 10 s, including all retries', async () => {
  vi.useFakeTimers()
  vi.mocked(fetch).mockReturnValue(new Promise(() => {}))
  const onReject = vi.fn()
  fetchShareImage(pictures[0]!).catch(onReject)
  await vi.advanceTimersByTimeAsync(9_000)
  expect(onReject).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2_000)
  expect(onReject).toHaveBeenCalled()
  vi.useRealTimers()
})

it('ignores a second share while one is in progress', async () => {
  const panel = openPanel({ info: { images: pictures } })
  const first = panel.vm.change({ type: 'wx' })
  await panel.vm.change({ type: 'qq' })
  await first
  await panel.vm.change({ type: 'qq' })
  expect(shared()).toEqual([expect.stringMatching('^share://wechat'), expect.stringMatching('^share://qq')])
})

it.each([
  ['the title is copied', true, '', false, true, 'Title'],
  ['the page has copied its own text', false, 'Own text', false, true, 'Own text'],
  ['the page could not copy its own text', false, '', false, false, 'Own text'],
  ['the title cannot be copied', true, '', true, false, 'Own text'],
])(
  'saves the pictures and offers to open WeChat when %s',
  async (_, isCopy, copyText, clipboardFails, showsCopied, copied) => {
    setStandIns({ clipboard: 'Own text', clipboardFails })
    const panel = openPanel({ info: { ...page, images: pictures, copyText }, list: ['wx', 'pyq'], isCopy })
    const tap = async (text: string) => {
      await waitForText(panel, text)
      await tapButton(panel, text)
    }
    await tap('朋友圈')
    await waitForText(panel, '图片已保存至手机相册')
    expect(panel.text().includes('分享文案已自动复制')).toBe(showsCopied)
    expect(handedOver).toHaveLength(3)
    expect(standIns.clipboard).toBe(copied)
    await tap('打开朋友圈')
    await vi.waitFor(() => expect(handedOver.at(-1)).toBe('weixin://'))
  },
)
