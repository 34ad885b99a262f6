import { expect, it, vi } from 'vitest'
import { setStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { followPushes } from './push'

const pages = () => nav.pages().map(({ route, query }) => [route, query.id].filter(Boolean).join(' '))
const push = (id: number) => ({ pushPayload: { type: 0, data: { route: `pages/goods/detail?id=${id}` } } })

it('opens one page for each tapped push, even for the one that started the app, and gets a missing push id before a login', async () => {
  await nav.relaunch('/pages/home/index')
  setStandIns(push(1))
  followPushes()
  await vi.waitFor(() => expect(pages()).toEqual(['pages/home/index', 'pages/goods/detail 1']))
  setStandIns(push(2))
  await vi.waitFor(() => expect(pages()).toHaveLength(3))
  setStandIns(push(2))
  await nav.push('/pages/login/index')
  expect(pages()).toEqual(['pages/home/index', 'pages/goods/detail 1', 'pages/goods/detail 2', 'pages/login/index'])
  await vi.waitFor(() => expect(useUserStore().cid).toBe('sample-push-client'))
})
