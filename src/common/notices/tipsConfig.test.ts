import { expect, it } from 'vitest'
import { connectSession } from '@/app/session'
import { sample } from '../../../gateway/state'
import {
  fillTipContent,
  findTipByType,
  getTipAuthLink,
  identityTopPromptKey,
  loadTipsConfig,
  loadWithdrawAgreement,
  tipLinks,
} from './tipsConfig'

const config = {
  none: null,
  text: {
    type: '1',
    content: '认证后{{ modifyMonths }}个月内{{other}}可改{{modifyMonths}}次',
    authLink: { text: '说明', url: 'false' },
  },
  list: {
    type: [2, 3],
    authLink: { text: '说明', url: '/a' },
    Link: [{ text: '一', url: '/1' }, { text: '二' }, { url: '/3' }],
  },
  later: { type: [3], content: '不会用到' },
}

it('finds the tip, its text and its links for an identity type', () => {
  expect([1, 2, 3, 4, undefined].map((type) => findTipByType(config, type))).toEqual([
    config.text,
    config.list,
    config.list,
    null,
    null,
  ])
  expect(findTipByType(null, 1)).toBeNull()
  expect(fillTipContent(config, 1, { modifyMonths: 6 })).toBe('认证后6个月内可改6次')
  expect(fillTipContent(config, 1, {})).toBe('认证后个月内可改次')
  expect(fillTipContent(config, 3, {})).toBe('')
  expect([1, 2].map((type) => getTipAuthLink(config, type))).toEqual([undefined, { text: '说明', url: '/a' }])
  expect(tipLinks(config.list)).toEqual([{ text: '一', url: '/1' }])
})

it.each([
  ['1', '现在'],
  ['on', '现在'],
  ['0', '以前'],
  [0, '以前'],
  ['', '以前'],
])('reads the right texts when the switch is %j: %s', async (yzh_withdraw_enable, content) => {
  connectSession()
  const keys = ['app.withdraw.agreement', identityTopPromptKey]
  const texts = keys.flatMap((key) => [
    [key, { a: { type: [1], content: '现在' } }],
    [`${key}.legacy`, { a: { type: [1], content: '以前' } }],
  ])
  sample.set({
    parameters: {
      ...Object.fromEntries(texts),
      yzh_withdraw_enable,
      plain: { a: { type: [1], content: '同一个' } },
    },
  })
  for (const tips of [loadWithdrawAgreement(), loadTipsConfig(identityTopPromptKey)]) {
    await tips.load()
    expect([fillTipContent(tips.tipsConfig.value, 1, {}), tips.loading.value]).toEqual([content, false])
  }
  const other = loadTipsConfig('plain')
  await other.load()
  expect(fillTipContent(other.tipsConfig.value, 1, {})).toBe('同一个')
})

it('stays null when the setting is invalid', async () => {
  connectSession()
  const tips = loadTipsConfig('some.tips')
  for (const broken of ['{"a":', '一段话']) {
    sample.set({ parameters: { 'some.tips': broken } })
    await tips.load()
    expect(tips.tipsConfig.value).toBeNull()
  }
})
