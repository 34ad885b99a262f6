import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { watchRequest } from '../../../test/watchRequest'
import { shareOf } from './shareOf'

const says = (screen: VueWrapper, text: string) => vi.waitFor(() => expect(screen.text()).toContain(text))
const button = (screen: VueWrapper, name: string) =>
  screen.findAll('button, [role=tab]').find((each) => each.text() === name && !each.element.closest('[inert]'))!
const selected = (screen: VueWrapper) => screen.get('[role=tab][aria-selected=true]').text()

it('offers to load the categories again, and does so by itself when it next shows', async () => {
  sample.set({ failures: { '/api/storeMaterial/getCategoryAll': 500 } })
  const screen = await openPage('/pages/moment/index')
  await says(screen, '网络走丢了')
  await button(screen, '重试').trigger('click')
  await says(screen, '网络走丢了')
  sample.reset()
  await nav.push('/pages/standard/index')
  await nav.back()
  await says(screen, '今日必发')
  await says(screen, '早安！')
})

it('daily reports that fail leave the other tabs alone, and come with one tap', async () => {
  sample.set({ failures: { '/api/storeMaterial/getDailyReportCategoryAll': 500 } })
  const screen = await openPage('/pages/moment/index')
  await says(screen, '早安！')
  const others = watchRequest('/api/storeMaterial/getPromotionPage')
  await button(screen, '每日播报').trigger('click')
  await says(screen, '加载失败')
  sample.reset()
  await button(screen, '重新加载').trigger('click')
  await says(screen, '淘宝好价播报')
  expect(selected(screen)).toBe('每日播报')
  await button(screen, '今日必发').trigger('click')
  await says(screen, '早安！')
  expect(others()).toEqual([])
})

it('what has failed loads when its tab is chosen again', async () => {
  const screen = await openPage('/pages/moment/index')
  await says(screen, '早安！')
  sample.set({ offline: true })
  await button(screen, '爆款素材').trigger('click')
  await says(screen, '加载失败')
  await button(screen, '今日必发').trigger('click')
  sample.reset()
  await button(screen, '爆款素材').trigger('click')
  await vi.waitFor(() => expect(screen.text()).not.toContain('加载失败'))
})

it('a tab without sub-categories is empty; the college opens, and the tabs stay where they were', async () => {
  const screen = await openPage('/pages/moment/index')
  await says(screen, '早安！')
  await button(screen, '视频专区').trigger('click')
  await says(screen, '暂无数据')
  await button(screen, '商学院').trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/college'))
  await vi.waitFor(() => expect(selected(screen)).toBe('视频专区'))
})

it('shows nobody what the gateway has worked out for another one', async () => {
  const screen = await openPage('/pages/moment/index')
  await says(screen, '早安！')
  const asked = watchRequest('/api/storeMaterial/getPromotionPage')
  signIn()
  await vi.waitFor(() => expect(asked()).toHaveLength(1))
  await says(screen, '早安！')

  // He is the same when he has to sign in again.
  await useUserStore().logOut()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
  signIn()
  await nav.back()
  await flushPromises()
  expect(asked()).toEqual([])
})

it('asks who shares to sign in', async () => {
  const screen = await openPage('/pages/moment/index')
  await says(screen, '早安！')
  await button(screen, '分享').trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
})

it.each([
  [
    { mode: 0, content: '', shareContent: '栗子', images: ['a', 'b'] },
    { type: 2, info: { title: '栗子', images: ['a', 'b'], imageUrl: 'a' } },
  ],
  // Of a text alone.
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
