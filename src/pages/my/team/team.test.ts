import { expect, it, vi } from 'vitest'
import type { PagePath } from '@/router'
import type { QueryInput } from '@/router/types'
import { team } from '../../../../gateway/data/users'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

const open = (path: PagePath, query?: QueryInput) => openPage(path, query, { signedIn: true })

it('shows each part of the overview once it has loaded, and never the figures of another tab', async () => {
  const statistics = '/api/userFans/getTeamStatistics'
  sample.set({ failures: { [statistics]: 500, '/api/userFans/getTeamFansStatisticsTrend': 500 } })
  const screen = await open('/pages/my/team/index')
  const direct = team.filter(({ depth }) => depth === 1).length
  await waitForText(screen, '板栗姐姐')
  await waitForText(screen, `${direct}全部粉丝`)
  expect(screen.text()).toContain('-- 今日新增--')

  await tapButton(screen, '推荐')
  expect(screen.text()).toContain('--全部粉丝')
  expect(screen.text()).not.toContain('有效粉丝')
  await waitForText(screen, `${team.length - direct}全部粉丝`)

  sample.set({ failures: {} })
  await waitForText(screen, '加载失败，点击重试')
  await tapButton(screen, '重新加载')
  await waitForText(screen, `${team.length} 今日新增`)
  await vi.waitFor(() => expect(screen.text()).not.toContain('加载失败'))
})

it('speaks of friends instead of a team, and hides the team’s figures, while myFlag is on', async () => {
  sample.set({ emergencyFlags: { myFlag: true } })
  const { useAppStore } = await import('@/store/modules/app')
  const trend = watchRequest('/api/userFans/getTeamFansStatisticsTrend')
  await useAppStore().fetchAppCheckConfig()
  const screen = await open('/pages/my/team/index')
  await waitForText(screen, `${team.length} 今日新增`)
  expect(screen.get('h1').text()).toBe('我的好友')
  expect(screen.text()).toContain('邀请好友')
  expect(screen.text()).not.toContain('团队数据')
  expect(trend()).toEqual([])
})

it('applies the chosen filters only after a tap on "确定"', async () => {
  const requests = watchRequest('/api/userFans/getPage')
  const screen = await open('/pages/my/team/fans', { dateIndex: 3, depth: 1 })
  const first = { currentPage: 1, queryParams: { day: 7, depth: 1, code: null, keyword: '' } }
  await vi.waitFor(() => expect(requests()).toMatchObject([first]))

  await tapButton(screen, '筛选')
  await screen.get('input').setValue('LZ0 ')
  await tapButton(screen, '不限')
  await tapButton(screen, '推荐')
  expect(requests()).toEqual([])
  await tapButton(screen, '确定')
  expect(requests()).toMatchObject([{ queryParams: { day: 7, depth: 2, code: null, keyword: 'LZ0' } }])
  await tapButton(screen, '重置')
  await tapButton(screen, 'V1')
  await tapButton(screen, '确定')
  expect(requests()).toMatchObject([{ queryParams: { day: 7, depth: null, code: 0, keyword: '' } }])
  await tapButton(screen, '确定')
  await tapButton(screen, '全部')
  expect(requests()).toMatchObject([{ queryParams: { day: null, code: 0 } }])
  await waitForText(screen, '下级用户')
})

it('upgrades a fan only once for two taps, and lets the user try again after a failure', async () => {
  const path = '/api/cmLevelCommissionRule/adjustSubordinateLevel'
  sample.set({ user: { levelId: 3 }, failures: { [path]: 1001 } })
  const screen = await open('/pages/my/team/fans')
  await waitForText(screen, '仅直属粉丝且V1等级的用户可升级')
  const upgrades = () => screen.findAll('.fan-card button').filter((button) => button.text() === '升级')
  await vi.waitFor(() => expect(upgrades()).not.toEqual([]))
  const count = upgrades().length
  const requests = watchRequest(path)
  await upgrades()[0]!.trigger('click')
  await waitForText(screen, '用户等级从V1升级为V2')
  const confirm = () => screen.findAll('.notice-popup button').at(-1)!
  await confirm().trigger('click')
  await confirm().trigger('click')
  expect(requests()).toHaveLength(1)
  await vi.waitFor(() => expect(confirm().classes()).not.toContain('van-button--loading'))
  expect(upgrades()).toHaveLength(count)

  sample.set({ failures: {} })
  await tapButton(screen, '确定')
  await vi.waitFor(() => expect(upgrades()).toHaveLength(count - 1))

  // This upgrade succeeds, but its response is lost.
  sample.set({ lostAnswers: [path] })
  await upgrades()[0]!.trigger('click')
  await tapButton(screen, '确定')
  await vi.waitFor(() => expect(upgrades()).toHaveLength(count - 2))
})

it("searches a fan's own fans, and shows all of them again when the list is pulled down", async () => {
  const inviter = team.find(({ userId }) => team.some(({ inviterId }) => inviterId === userId))!
  sample.set({ failures: { '/api/userFans/getFansDetailByUserId': 500 } })
  const requests = watchRequest('/api/userFans/getDirectFansList')
  const screen = await open('/pages/my/team/fans-detail', { id: inviter.userId })
  await waitForText(screen, '重新加载')
  await vi.waitFor(() => expect(screen.findAll('.fan-card')).not.toEqual([]))
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await waitForText(screen, `邀请码：${inviter.inviteCode}`)
  expect(screen.text()).toMatch(/手机号1\d\d\*{4}\d{4}微信号/)
  await tapButton(screen, '推荐人')
  await waitForText(screen, '邀请码：LZ8001')

  requests()
  await tapButton(screen, '搜索')
  await screen.get('.search-input input').setValue('没有这个人')
  await screen.get('.search-input').trigger('submit')
  await waitForText(screen, '暂无数据')
  screen.findComponent({ name: 'van-pull-refresh' }).vm.$emit('refresh')
  await vi.waitFor(() => expect(screen.findAll('.fan-card')).not.toEqual([]))
  const queryParams = { userId: inviter.userId, keyword: '' }
  expect(requests().slice(0, 2)).toMatchObject([
    { currentPage: 1, queryParams: { ...queryParams, keyword: '没有这个人' } },
    { queryParams },
  ])
})
