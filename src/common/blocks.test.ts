import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { bus } from '@/base/bus'
import { storage } from '@/platform/storage'
import { regions } from '../../gateway/data/banners'
import { sample } from '../../gateway/state'
import { provideBlocks, useCachedRegion } from './blocks'

const path = '/api/mktPukBanner/queryBannerRegions'
const Menu = {
  setup: () => useCachedRegion(() => 40, 'menu_'),
  template: '<p>{{ isWaiting ? "…" : items.map((item) => item.name).join() }}</p>',
}
let loadAgain: () => unknown
const open = () =>
  mount({
    components: { Menu },
    setup: () => {
      loadAgain = provideBlocks()
    },
    template: '<Menu />',
  })
const names = regions[40]!.map(({ name }) => name).join()

it.each([
  ['the list is refreshed', () => loadAgain()],
  ['the gateway responds to other requests again', () => bus.emit('connection:back')],
])('shows the cached region if the request fails, and loads it again when %s', async (_, triggerReload) => {
  connectSession()
  storage.set('menu_40', [{ name: '旧的' }, null])
  sample.set({ failures: { [path]: 500 } })
  const screen = open()
  expect(screen.text()).toBe('旧的')
  await new Promise((done) => setTimeout(done, 50))
  expect(screen.text()).toBe('旧的')
  sample.set({ failures: {} })
  triggerReload()
  await vi.waitFor(() => expect(screen.text()).toBe(names))
  expect(storage.get('menu_40')).toMatchObject(regions[40]!.map(({ name }) => ({ name })))
})

it('removes the cached region when the gateway sends an empty one', async () => {
  connectSession()
  storage.set('menu_40', 'damaged')
  sample.set({ emptyLists: [path] })
  const screen = open()
  expect(screen.text()).toBe('…')
  await vi.waitFor(() => expect(screen.text()).toBe(''))
  expect(storage.get('menu_40')).toBeUndefined()
})
