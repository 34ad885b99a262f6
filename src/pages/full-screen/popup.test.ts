import { beforeEach, expect, it, vi } from 'vitest'
import { continuePopupQueue, initPopups, resetPopupState } from '@/common/popups'
import { setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'

vi.mock('@/components/web/web-host.vue', () => ({ default: { render: () => null } }))
vi.mock('@/pages/home/index.vue', () => ({ default: { render: () => null } }))

const popup = (id: number, fields: object = {}) => ({
  id,
  name: `活动${id}`,
  imgUrl: `/sample/banner/fire.svg?text=${id}`,
  showPosition: 0,
  showCount: 1,
  timeMode: 1,
  startTime: 0,
  endTime: 23,
  ...fields,
})
const pages = () => nav.pages().map(({ route }) => route)

beforeEach(() => {
  localStorage.clear()
  resetPopupState()
})

async function start(popups: object[]) {
  sample.set({ popups })
  const screen = await openPage('/pages/home/index')
  void initPopups()
  const card = (id: number) => vi.waitFor(() => screen.get(`[role=dialog][aria-label=活动${id}]`))
  return { card }
}

it('opens its page only once after two taps, and shows the next popup when the user comes back', async () => {
  const { card } = await start([
    popup(1, { type: 4, data: { link_type: 2, url: '/api/davEvo/orderFoodEntrance' } }),
    popup(2),
  ])
  const picture = (await card(1)).get('.popup-picture')
  sample.set({ delay: 1000 })
  void picture.trigger('click')
  void picture.trigger('click')
  await vi.waitFor(() => expect(pages()).toEqual(['pages/home/index']))
  await vi.waitFor(() => expect(pages()).toHaveLength(2))
  expect(pages()[1]).toMatch('pages/webview/')
  await nav.back()
  continuePopupQueue()
  await card(2)
  expect(pages()).toEqual(['pages/home/index', 'pages/full-screen/popup'])
})

it('never shows a popup again if the user asks for that, and opens the next one', async () => {
  setStandIns({ download: 'fails' })
  const { card } = await start([popup(1, { noRemind: '1' }), popup(2)])
  const first = await card(1)
  expect(first.get('.popup-picture img').attributes('src')).toMatch(/^http.*text=1$/)
  await first.get('[role=checkbox]').trigger('click')
  await first.get('[aria-label=关闭]').trigger('click')
  const second = await card(2)
  expect(second.text()).not.toContain('不再提示')
  await second.get('[aria-label=关闭]').trigger('click')
  await vi.waitFor(() => expect(pages()).toEqual(['pages/home/index']))
  expect(Object.keys(Object(storage.get('popup_dismissed')))).toEqual(['1_guest'])
})
