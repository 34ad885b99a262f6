import { expect, it, vi } from 'vitest'
import { runTracker } from '@/common/tracking'
import type { Tracker } from '@/common/tracking/tracker'
import { nav } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'

vi.mock('@/components/web/web-host.vue', () => ({ default: { render: () => null } }))
vi.mock('@/pages/home/index.vue', () => ({ default: { render: () => null } }))

const jump = { type: 0, data: { route: '/pages/video/index?title=a' } }
const popWinList = [
  { id: 7, name: '聚划算', ...jump },
  { id: 8, name: '唯品会', ...jump },
]

async function openBox() {
  const screen = await openPage('/pages/home/index', {}, { signedIn: true })
  const trackPopupEvent = vi.fn()
  runTracker({ trackPopupEvent } as unknown as Tracker)
  await nav.push('/pages/full-screen/box', { data: JSON.stringify({ popWinList, title: null, iconId: null }) })
  const icon = (name: string) => screen.findAll('[role=dialog] button').find((button) => button.text() === name)!
  await waitForText(screen, '聚划算')
  return { icon, trackedEvents: () => trackPopupEvent.mock.calls }
}
const pages = () => nav.pages().map(({ route }) => route)

it.each([
  ['聚划算', 7, 'pages/video/index'],
  ['唯品会', 8, 'pages/webview/index'],
])('replaces the box with the page of the icon %s', async (name, itemId, route) => {
  const { icon, trackedEvents } = await openBox()
  const tapped = icon(name)
  void tapped.trigger('click')
  void tapped.trigger('click')
  await vi.waitFor(() => expect(pages()).toEqual(['pages/home/index', route]))
  expect(trackedEvents()).toEqual([
    ['box', 'box', 'show', { title: '' }],
    ['box', 'box', 'click', { title: '', item: name, itemId }],
  ])
})

it('stays open until Vipshop is authorised', async () => {
  sample.set({ refusedPlatforms: ['VIP'] })
  const { icon } = await openBox()
  await icon('唯品会').trigger('click')
  await vi.waitFor(() =>
    expect(pages()).toEqual(['pages/home/index', 'pages/full-screen/box', 'pages/full-screen/auth']),
  )
})
