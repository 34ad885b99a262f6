import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { clipboardRecommendTrigger } from '@/common/clipboard/clipboardRecommend'
import { popupLock } from '@/common/popups'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { useGoodsStore } from '@/store/modules/goods'
import { parameters } from '../../../gateway/data/parameters'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import {
  canShowClipboardRecommend,
  countClipboardRecommend,
  disableClipboardRecommendToday,
  hashUserId,
} from './recommendRules'

// Renders only the popup instead of the whole home page.
vi.mock('./index.vue', async () => ({ default: (await import('./component/clipboard-recommend.vue')).default }))

beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.useRealTimers()
})

it.each<[string, { dayCount?: number; intervalHour?: number }, string[]]>([
  ['every four hours by default', {}, ['08:00', '12:00', '16:00', '20:00', 'next 00:10']],
  [
    'every four hours with bad settings',
    { dayCount: -1, intervalHour: Number.NaN },
    ['08:00', '12:00', '16:00', '20:00', 'next 00:10'],
  ],
  ['as often as operators configured', { dayCount: 2.7, intervalHour: 0.5 }, ['08:00', '08:30', 'next 00:10']],
  ['never when the daily limit is 0', { dayCount: 0 }, []],
])('shows recommendations %s', (_name, config, expected) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const shown: string[] = []
  for (const time of ['08:00', '08:29', '08:30', '11:59', '12:00', '16:00', '20:00', '23:30', 'next 00:10']) {
    vi.setSystemTime(new Date(time.startsWith('next') ? '2027-03-02T00:10' : `2027-03-01T${time}`))
    if (!canShowClipboardRecommend('7', config)) continue
    countClipboardRecommend('7')
    shown.push(time)
  }
  expect(shown).toEqual(expected)
})

it('hides recommendations until the next day for a user who asked for that', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-01T09:00') })
  expect(hashUserId('abc')).toBe('0b885c8b')
  disableClipboardRecommendToday('7')
  expect([
    canShowClipboardRecommend('7', {}),
    canShowClipboardRecommend('8', {}),
    canShowClipboardRecommend('', {}),
  ]).toEqual([false, true, false])
  vi.setSystemTime(new Date('2027-03-02T00:01'))
  expect(canShowClipboardRecommend('7', {})).toBe(true)
})

async function start(user: Record<string, unknown>, setting: object = {}) {
  const config = Object(parameters['app.shear.plate.config'])
  sample.set({ user, parameters: { 'app.shear.plate.config': { ...config, ...setting } } })
  const screen = await openPage('/pages/home/index', {}, { signedIn: true })
  return { popup: () => screen.find('.clipboard-recommend') }
}

it('waits for other popups to close, then shows goods that interest the user and leads to the full list', async () => {
  const { popup } = await start({ personalizeGoodsRecommend: 1 })
  const other = popupLock()
  other.take()
  clipboardRecommendTrigger()
  await new Promise((done) => setTimeout(done, 500))
  expect(popup().exists()).toBe(false)
  other.release()
  await vi.waitFor(() => expect(popup().text()).toContain('为你挑了7件高补贴好物'))
  expect(popup().findAll('.goods-card')).toHaveLength(3)
  await popup().get('[role=checkbox]').trigger('click')
  await tapButton(popup(), '查看更多')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/platform/intention'))
  expect(useGoodsStore().pendingIntentionGoods).toHaveLength(7)
  expect(storage.keys().filter((key) => key.startsWith('clipboard_recommend_'))).toHaveLength(2)
})

it.each<[string, Record<string, unknown>, object]>([
  ['for a user who turned off recommendations', { personalizeGoodsRecommend: 0 }, {}],
  ['when operators switched it off', { personalizeGoodsRecommend: 1 }, { show: 0 }],
])('does not open %s', async (_name, user, setting) => {
  const { popup } = await start(user, setting)
  clipboardRecommendTrigger()
  await new Promise((done) => setTimeout(done, 500))
  expect(popup().exists()).toBe(false)
  expect(storage.keys().some((key) => key.startsWith('clipboard_recommend_'))).toBe(false)
})
