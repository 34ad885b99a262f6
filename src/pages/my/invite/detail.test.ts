import { expect, it, vi } from 'vitest'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { formatRewardAmount, historyTabs } from './rewards'

it.each([
  [{ rewardAmountYuan: 12.5, rewardAmount: 9 }, '12.5'],
  [{ rewardAmountYuan: 0, rewardAmount: 9 }, '0'],
  [{ rewardAmount: 1250 }, '12.50'],
  [{}, '0.00'],
])('formats the reward of %o as %s', (group, amount) => {
  expect(formatRewardAmount(group)).toBe(amount)
})

it('lists past activities with the newest first', () => {
  const activities = [
    { id: 1, title: '2024年第11期' },
    { id: 2, title: '2024年第12期' },
  ]
  expect(historyTabs(activities)).toEqual([
    { key: 2, name: '12期' },
    { key: 1, name: '11期' },
  ])
})

it('counts and lists the invited friends, those who earned the user a reward, and the rewards', async () => {
  sample.set({ failures: { '/api/mktUserInvite/v2/getRewardStats': 1 } })
  const invitees = watchRequest('/api/mktUserInvite/v2/getUserInviteeList')
  const screen = await openPage('/pages/my/invite/detail', {}, { signedIn: true })
  const tap = (name: string) =>
    screen
      .findAll('button, [role=tab]')
      .find((button) => button.text().endsWith(name))!
      .trigger('click')
  await vi.waitFor(() => expect(screen.text()).toMatch(/[1-9]\d*邀请人数--奖励人数/))
  await vi.waitFor(() => expect(screen.text()).toMatch(/\d\d天\d\d:\d\d:\d\d.*失效/))
  const [, count] = /(\d+)邀请人数/.exec(screen.text())!

  sample.set({ failures: {} })
  await tap('加载失败，点击重试')
  await vi.waitFor(() => expect(screen.text()).toMatch(/\d奖励人数/))
  await tap('奖励人数')
  await vi.waitFor(() => expect(screen.text()).not.toMatch(/失效|天\d\d:/))
  expect(screen.text()).toContain(`${count}邀请人数`)
  expect(invitees().map(({ queryParams }) => queryParams)).toEqual([{ status: null }, { status: 1 }])

  const rewards = watchRequest('/api/mktUserInvite/v2/getRewardDetailList')
  await tap('奖励明细')
  await vi.waitFor(() => expect(screen.text()).toMatch(/奖励金额：15.*¥5\.00/))
  expect(rewards()[0]?.queryParams).toEqual({})
})
