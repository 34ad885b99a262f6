import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { handedOver, type StandIns, setStandIns, standIns } from '@/platform/standIns'
import { loadingState } from '@/router/loading'
import AppPopup from '@/router/popup.vue'
import { toastState } from '@/router/toast'
import { tapButton } from '../../../test/tapButton'
import SharePanel from './index.vue'
import { fetchShareImage } from './shareImages'
import type { ShareInfo, ShareType } from './targets'

const pictures = ['https://a.example/1.png', 'https://a.example/2.png', 'https://a.example/3.png']
const page: ShareInfo = { title: '<b>Title</b>', summary: 'Summary', href: 'https://a.example/x' }
const video: ShareInfo = { title: 'Title', summary: 'Summary', videoUrl: 'https://a.example/x.mp4', linkImage: 'https://a.example/t.png' }

beforeEach(() => {
  toastState.text = ''
  vi.spyOn(console, 'warn').mockReturnValue()
  const answer = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const url = input instanceof Request ? input.url : String(input)
    if (!url.startsWith('https://a.example')) return answer(input, init)
    return url.includes('missing') ? new Response('', { status: 404 }) : new Response('picture')
  })
})

afterEach(() => vi.restoreAllMocks())

const openPanel = (props: InstanceType<typeof SharePanel>['$props']) => {
  const panel = mount(SharePanel, { props, global: { components: { AppPopup } } })
  panel.vm.open()
  return panel
}

/** What other apps got, readable: the album's files are left out. */
const shared = () => handedOver.filter((link) => !link.startsWith('blob:')).map((link) => decodeURIComponent(link.replaceAll('+', ' ')))

it.each<[target: string, type: ShareType, info: ShareInfo, phone: Partial<StandIns>, got: RegExp]>([
  ['wx', 0, page, {}, /^weixin:.*WXSceneSession.*type=0&title=Title&summary=Summary&href=https:\/\/a.example\/x/],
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
])('hands to "%s" the share type %i', async (target, type, info, phone, got) => {
  setStandIns(phone)
  const panel = openPanel({ type, info })
  expect(await panel.vm.change({ type: target })).toBe(true)
  expect(shared()).toEqual([expect.stringMatching(got)])
  expect(toastState.text).toBe('')
  expect(panel.emitted()).toMatchObject({ close: [[]], change: [[{ type: target === 'qt' ? 'more' : target }]] })
})

it.each<[string, target: string, ShareInfo, phone: Partial<StandIns>, hint: string, events: string[]]>([
  ['WeChat is missing', 'pyq', { images: pictures }, { missingApps: ['com.tencent.mm'] }, '请先安装微信', ['close']],
  ['QQ is missing', 'qq', { images: pictures }, { missingApps: ['com.tencent.mobileqq'] }, '请先安装QQ', ['close']],
  ['the album refuses', 'wx', { images: pictures }, { album: 'refuses' }, '3张保存失败', ['close', 'change']],
  ['the album refuses a save', 'xc', { images: pictures }, { album: 'refuses' }, '保存失败', ['close', 'change']],
  ['the picture is missing', 'more', { imageUrl: 'https://a.example/missing' }, {}, '图片下载失败', ['close']],
  ['there is no picture', 'wx', {}, {}, '图片准备失败', ['close', 'change']],
  ['there is nothing to save', 'xc', {}, {}, '图片准备失败', ['close', 'change']],
  ['a text is to be saved to the album', 'plbc', {}, {}, '暂无图片', ['close', 'change']],
  ['the app refuses', 'wx', { images: pictures }, { share: 'fails' }, '分享失败', ['close', 'change']],
])('says so when %s', async (_, target, info, phone, hint, events) => {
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

it('shares the pictures that could be had, and counts the others', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 500 })
  await openPanel({ info: { images: [pictures[0]!, 'https://a.example/missing', 'http://192.168.1.1/x.png'] } }).vm.change({ type: 'wx' })
  vi.useRealTimers()
  expect(toastState.text).toBe('2张保存失败')
  expect(shared()).toEqual([expect.stringMatching(/^share:\/\/wechat\?title=&text=&href=&file=[^&]*$/)])
})

it.each(['http://localhost/x', 'http://a@127.1/x', 'https://172.16.0.1', 'http://[::1]:80/x', 'http://[fd00::1]/x', 'file:///x'])(
  'never downloads %s',
  async (url) => {
    await expect(fetchShareImage(url)).rejects.toThrow('IMAGE_URL_BLOCKED')
    expect(fetch).not.toHaveBeenCalled()
  },
)

it('waits 10 s for a picture that hangs, all tries together', async () => {
  vi.useFakeTimers()
  vi.mocked(fetch).mockReturnValue(new Promise(() => {}))
  const givenUp = vi.fn()
  fetchShareImage(pictures[0]!).catch(givenUp)
  await vi.advanceTimersByTimeAsync(9_000)
  expect(givenUp).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2_000)
  expect(givenUp).toHaveBeenCalled()
  vi.useRealTimers()
})

it('refuses a second share while one runs', async () => {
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
  ['the clipboard refuses', true, '', true, false, 'Own text'],
])('leads to the moments with the pictures in the album; %s', async (_, isCopy, copyText, clipboardFails, tellsOfText, copied) => {
  setStandIns({ clipboard: 'Own text', clipboardFails })
  const panel = openPanel({ info: { ...page, images: pictures, copyText }, list: ['wx', 'pyq'], isCopy })
  const tap = async (text: string) => {
    await vi.waitFor(() => expect(panel.text()).toContain(text))
    await tapButton(panel, text)
  }
  await tap('朋友圈')
  await vi.waitFor(() => expect(panel.text()).toContain('图片已保存至手机相册'))
  expect(panel.text().includes('分享文案已自动复制')).toBe(tellsOfText)
  expect(handedOver).toHaveLength(3)
  expect(standIns.clipboard).toBe(copied)
  await tap('打开朋友圈')
  await vi.waitFor(() => expect(handedOver.at(-1)).toBe('weixin://'))
})
