import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import { shareOf } from './shareOf'

const selected = (screen: VueWrapper) => screen.get('[role=tab][aria-selected=true]').text()

it('offers a retry when the categories fail to load, and reloads them when the page is shown again', async () => {
  sample.set({ failures: { '/api/storeMaterial/getCategoryAll': 500 } })
  const screen = await openPage('/pages/moment/index')
  await waitForText(screen, '网络走丢了')
  await tapButton(screen, '重试')
  await waitForText(screen, '网络走丢了')
  sample.reset()
  await nav.push('/pages/standard/index')
  await nav.back()
  await waitForText(screen, '今日必发')
  await waitForText(screen, '早安！')
})

it('keeps the other tabs when the daily reports fail, and reloads the reports with one tap', async () => {
  sample.set({ failures: { '/api/storeMaterial/getDailyReportCategoryAll': 500 } })
  const screen = await openPage('/pages/moment/index')
  await waitForText(screen, '早安！')
  const others = watchRequest('/api/storeMaterial/getPromotionPage')
  await tapButton(screen, '每日播报')
  await waitForText(screen, '加载失败')
  sample.reset()
  await tapButton(screen, '重新加载')
  await waitForText(screen, '淘宝好价播报')
  expect(selected(screen)).toBe('每日播报')
  await tapButton(screen, '今日必发')
  await waitForText(screen, '早安！')
  expect(others()).toEqual([])
})

it('reloads a failed list when its tab is opened again', async () => {
  const screen = await openPage('/pages/moment/index')
  await waitForText(screen, '早安！')
  sample.set({ offline: true })
  await tapButton(screen, '爆款素材')
  await waitForText(screen, '加载失败')
  await tapButton(screen, '今日必发')
  sample.reset()
  await tapButton(screen, '爆款素材')
  await vi.waitFor(() => expect(screen.text()).not.toContain('加载失败'))
})

it('shows a tab without sub-categories as empty, and keeps it open when the tab of the college opens a page', async () => {
  const screen = await openPage('/pages/moment/index')
  await waitForText(screen, '早安！')
  await tapButton(screen, '视频专区')
  await waitForText(screen, '暂无数据')
  await tapButton(screen, '商学院')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/college'))
  await vi.waitFor(() => expect(selected(screen)).toBe('视频专区'))
})

it('reloads the materials for another user, but not when the same user signs in again', async () => {
  const screen = await openPage('/pages/moment/index')
  await waitForText(screen, '早安！')
  const requests = watchRequest('/api/storeMaterial/getPromotionPage')
  signIn()
  await vi.waitFor(() => expect(requests()).toHaveLength(1))
  await waitForText(screen, '早安！')

  // The same user has to sign in again.
  await useUserStore().logOut()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
  signIn()
  await nav.back()
  await flushPromises()
  expect(requests()).toEqual([])
})

it('asks guests to sign in before they share', async () => {
  const screen = await openPage('/pages/moment/index')
  await waitForText(screen, '早安！')
  await tapButton(screen, '分享')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
})

it.each([
  [
    { mode: 0, content: '', shareContent: '栗子', images: ['a', 'b'] },
    { type: 2, info: { title: '栗子', images: ['a', 'b'], imageUrl: 'a' } },
  ],
  // A material that is only a text.
  [
    { mode: 0, content: '栗子', images: null },
    { type: 1, info: { summary: '栗子' } },
  ],
  [
    { mode: 1, content: '栗子', video: 'v.mp4' },
    { type: 4, info: { title: '视频分享', summary: '栗子', images: ['v.mp4'], videoUrl: 'v.mp4' } },
  ],
])('shares %o', (material, share) => {
  expect(shareOf(material)).toMatchObject(share)
})
