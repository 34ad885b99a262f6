import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { bus } from '@/base/bus'
import { HandledError } from '@/base/handledError'
import { settings } from '@/base/settings'
import { apiClient } from '@/common/service/client'
import { useVidozaroStore } from './vidozaro'

/** The last part of the path of each request. */
const requests: string[] = []
let userCode: string | (() => Promise<string>)
let domainAnswer: unknown

beforeEach(() => {
  requests.length = 0
  userCode = 'abc'
  domainAnswer = { domain: 'site.example' }
  vi.spyOn(apiClient, 'request').mockImplementation(async ({ url, data }) => {
    requests.push(url.split('/').at(-1)!)
    if (url.endsWith('getDomain')) return { data: { data: domainAnswer } } as never
    if (url.endsWith('genShortUrl')) return { data: `short ${(data as { url: string }).url}` } as never
    return { data: { randomCode: typeof userCode === 'string' ? userCode : await userCode() } } as never
  })
})
afterEach(() => vi.restoreAllMocks())

const site = `short https://site.example/${settings.pageId}/#`
const activities = `short https://site.example/${settings.activityPageId}/#`
type Store = ReturnType<typeof useVidozaroStore>

it.each<[string, (store: Store) => Promise<string>]>([
  [
    `${site}/pages/goods/detail-kz?kzCode=abc&id=12&platform=TAOBAO`,
    (store) => store.setKzLinkUrl({ pages: '/pages/goods/detail-kz', id: 12, platform: 'TAOBAO' }),
  ],
  [
    `${site}/pages/home/store?kzCode=abc&name=a%20b&title=%E4%BD%A0%26&zero=0&empty=`,
    (store) =>
      store.setKzLinkUrl({ pages: '/pages/home/store?name=a%20b', title: '你&', none: null, zero: 0, empty: '' }),
  ],
  [`${site}/pages/platform/xy?`, (store) => store.setKzLinkUrl({ pages: '/pages/platform/xy' }, false)],
  [
    `${activities}/pages/rank?kzCode=abc&sign=x%3D%3D&q=%E4%BD%A0`,
    (store) => store.setActivityKzLinkUrl('/pages/rank?sign=x==&q=你'),
  ],
  [`${settings.activityH5Url}/#/pages/hb/index?kzCode=abc`, (store) => store.setActivityLinkUrl('/pages/hb/index')],
])('builds %s', async (link, build) => {
  const store = useVidozaroStore()
  expect(await build(store)).toBe(link)
  expect(store.kzLinkUrl).toBe(link)
})

it.each([null, {}, { domain: '' }])(
  'rejects when the gateway sends no domain (%o), and requests it again next time',
  async (sent) => {
    const store = useVidozaroStore()
    const build = () => store.setKzLinkUrl({ pages: '/p' }, false)
    domainAnswer = sent
    await expect(build()).rejects.toBeInstanceOf(HandledError)
    domainAnswer = { domain: 'site.example' }
    expect(await build()).toBe(`${site}/p?`)
  },
)

it('rejects when the user has no code, because they would earn nothing from the link', async () => {
  const store = useVidozaroStore()
  userCode = ''
  await expect(store.setActivityLinkUrl('/p')).rejects.toBeInstanceOf(HandledError)
  userCode = 'abc'
  expect(await store.setActivityLinkUrl('/p')).toMatch(/kzCode=abc$/)
})

it('loads domain and code only once when several links are built at the same time', async () => {
  const store = useVidozaroStore()
  const build = (id: number) => store.setKzLinkUrl({ pages: '/p', id })
  expect(await Promise.all([build(1), build(2)])).toEqual([`${site}/p?kzCode=abc&id=1`, `${site}/p?kzCode=abc&id=2`])
  await build(3)
  expect(requests.sort()).toEqual(['genShortUrl', 'genShortUrl', 'genShortUrl', 'getDomain', 'getUserRandomCode'])
})

it('does not reuse the code of the previous user, and requests it again after a failure', async () => {
  const store = useVidozaroStore()
  let answer = (_code: string): void => {}
  userCode = () =>
    new Promise((resolve) => {
      answer = resolve
    })
  const before = store.getKzCode()
  bus.emit('session:ended', { serverSide: true })
  userCode = () => Promise.reject(new Error('offline'))
  await expect(store.getKzCode()).rejects.toThrow('offline')
  userCode = 'next'
  expect(await store.getKzCode()).toBe('next')
  answer('late')
  await before
  expect(store.kzCode).toBe('next')
})
