import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { settings } from '@/base/settings'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { buildCopywritingVars, customCopywriting, fillCopywritingTemplate } from './customCopywriting'

// The setting isn't cached here, because each test has its own templates.
vi.mock('@/common/settings/remoteSetting', async (original) => {
  const real = await original<typeof import('@/common/settings/remoteSetting')>()
  return { ...real, cachedSetting: real.readRemoteSetting }
})
const setTemplates = (templates: unknown) => sample.set({ parameters: { 'app.custom.copywriting': templates } })

it('fills in the template of the platform, and returns an empty text without one', async () => {
  connectSession()
  useUserStore().userInfo = { customInviteCode: '', inviteCode: 'LZ1' }
  setTemplates({ TAOBAO: { short: '\n #名称#：#券后价#元 #淘口令# #邀请码# #佣金#\n' }, JD: { short: 5 } })
  const goods = { title: '', itemTitle: '栗子', currentPrice: 0, realPrice: 3 }
  const conversion = { convertedCode: "8$&$'$1$:// " }
  for (const allianceType of ['TAOBAO', 'TIANMAO', 'TB_LIVE'] as const) {
    expect(await customCopywriting('short', { ...goods, allianceType }, conversion)).toBe(
      "栗子：0元 8$&$'$1$://  LZ1 #佣金#",
    )
  }
  expect(await customCopywriting('full', { ...goods, allianceType: 'TAOBAO' }, conversion)).toBe('')
  expect(await customCopywriting('short', { ...goods, allianceType: 'JD' }, conversion)).toBe('')
  expect(await customCopywriting('short', { ...goods, allianceType: 'PDD' }, conversion)).toBe('')
})

it('returns an empty text when the link in the template is missing or the template takes longer than 3 s', async () => {
  connectSession()
  setTemplates({ JD: { short: '复制 #淘口令# 领券', full: '#短链接# #小程序#', materialShare: '手慢无' } })
  const goods = { allianceType: 'JD' } as const
  const texts = (['short', 'full', 'materialShare'] as const).map((type) =>
    customCopywriting(type, goods, { convertedUrl: 'https://a.cn' }),
  )
  expect(await Promise.all(texts)).toEqual(['', 'https://a.cn ', '手慢无'])

  vi.useFakeTimers()
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  const pending = customCopywriting('materialShare', goods, {})
  await vi.advanceTimersByTimeAsync(3000)
  expect(await pending).toBe('')
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const filled = (template: string, goods: object, conversion = {}) =>
  fillCopywritingTemplate(template, buildCopywritingVars(goods, conversion, {}))

it.each([
  ['#折扣#', { originalPrice: 100, currentPrice: 35 }, '3.5折'],
  ['#折扣#', { originPrice: '59.9', actualPrice: '39.9' }, '6.7折'],
  ['#折扣#', { originalPrice: 100, currentPrice: 34.5 }, '3.5折'],
  ['#折扣#', { originalPrice: 100, currentPrice: 100 }, '10折'],
  ['#折扣#', { originalPrice: 100, currentPrice: 120 }, ''],
  ['#折扣#', { originalPrice: 100 }, ''],
  ['#折扣#', { discountRate: '8折', originalPrice: 100, currentPrice: 35 }, '8折'],
  ['#短标题##优惠券#', { title: '栗子' }, '栗子'],
  ['#自购佣金#', { selfSave: 0, cashbackAmount: 3 }, '0'],
  ['#京东短网址#', { convertedUrl: 'https://a.example/1' }, 'https://a.example/1'],
  ['#名称#', { title: '#短链接#', convertedUrl: 'x' }, 'x'],
  ['#下载地址#', {}, `${settings.h5Url}/#/pages/my/download`],
])('fills in %s for %o as "%s"', (template, goods, text) => {
  expect(filled(template, goods)).toBe(text)
})

it('prefers links from the conversion to those of the item', () => {
  const goods = { convertedUrl: 'old', extraData: { wxPath: 'old', clickUrl: 'old' } }
  const conversion = { convertedUrl: 'new', extraData: { miniProgramPath: 'new' } }
  expect(filled('#短链接# #小程序# #直达链接#', goods, conversion)).toBe('new new ')
  expect(filled('#短链接# #小程序# #直达链接#', goods)).toBe('old old old')
})
