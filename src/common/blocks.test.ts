import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { bus } from '@/base/bus'
import { storage } from '@/platform/storage'
import { regions } from '../../gateway/data/banners'
import { sample } from '../../gateway/state'
import { provideBlocks, useKeptRegion } from './blocks'

const path = '/api/mktPukBanner/queryBannerRegions'
const Menu = {
  setup: () => useKeptRegion(() => 40, 'menu_'),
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
  ['is asked with the list again', () => loadAgain()],
  ['answers other requests again', () => bus.emit('connection:back')],
])('a region that failed at first shows what the phone has kept until the gateway %s', async (_, answerAgain) => {
  connectSession()
  storage.set('menu_40', [{ name: '旧的' }, null])
  sample.set({ failures: { [path]: 500 } })
  const screen = open()
  expect(screen.text()).toBe('旧的')
  await new Promise((done) => setTimeout(done, 50))
  expect(screen.text()).toBe('旧的')
  sample.set({ failures: {} })
  answerAgain()
  await vi.waitFor(() => expect(screen.text()).toBe(names))
  expect(storage.get('menu_40')).toMatchObject(regions[40]!.map(({ name }) => ({ name })))
})

it('an emptied region is kept no longer', async () => {
  connectSession()
  storage.set('menu_40', 'damaged')
  sample.set({ emptyLists: [path] })
  const screen = open()
  expect(screen.text()).toBe('…')
  await vi.waitFor(() => expect(screen.text()).toBe(''))
  expect(storage.get('menu_40')).toBeUndefined()
})
