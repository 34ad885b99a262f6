import { beforeEach, expect, it, vi } from 'vitest'
import { standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { giftMoneyBalance } from '../../../gateway/data/giftMoney'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

beforeEach(() => {
  toastState.text = ''
})

async function open(type: string, state: Partial<SampleState> = {}) {
  sample.set(state)
  const screen = await openPage('/pages/platform/lj-record', { type }, { signedIn: true })
  await waitForText(screen, '创建时间')
  const tap = (text: string) => tapButton(screen, text)
  return { screen, tap }
}

it.each([[[]], [['/api/ljConf/stop']]])(
  'returns the unspent gift money of a stopped campaign, even if the responses to %j are lost',
  async (lostAnswers) => {
    const { screen, tap } = await open('TAOBAO', { lostAnswers })
    const { credit } = giftMoneyBalance()
    const stoppedBefore = screen.text().split('已停止').length
    await tap('停止推广')
    await tap('确定')
    await vi.waitFor(() => expect(toastState.text).toBe('停止推广成功'))
    await vi.waitFor(() => expect(screen.text().split('已停止')).toHaveLength(stoppedBefore + 1))
    expect(giftMoneyBalance().credit).toBeGreaterThan(credit)
  },
)

it('copies a campaign’s link if its platform is authorised, and asks for the authorisation otherwise', async () => {
  const { tap } = await open('JD')
  await tap('复制链接')
  await vi.waitFor(() => expect(standIns.clipboard).toContain('元礼金再下单'))

  sample.set({ refusedPlatforms: ['JD'] })
  const requests = watchRequest('/api/ljConf/detail')
  const second = await open('JD')
  await second.tap('复制口令')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  expect(requests()).toEqual([])
})
