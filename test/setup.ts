import { config, enableAutoUnmount } from '@vue/test-utils'
import axios from 'axios'
import { createPinia, getStores, setActivePinia } from 'pinia'
import Vant from 'vant'
import { afterAll, afterEach, beforeEach, vi } from 'vitest'
import type { SetupContext } from 'vue'
import { resetStandIns } from '@/platform/standIns'
import { gateway } from '../gateway/app'
import { sample } from '../gateway/state'

config.global.plugins = [Vant]

// The default of one second is too short on a busy machine. For a page that no test has opened yet, even a longer time may not be enough,
// so the wait starts again once the page's files have loaded.
const { waitFor } = vi
vi.waitFor = (check, options = 5_000) => waitFor(check, options).catch(() => vi.dynamicImportSettled().then(() => waitFor(check, options)))
enableAutoUnmount(afterEach)
// All tests of a file share one Pinia, which is emptied before each test. With a new one each time, a store that an earlier test still uses
// would bring its own Pinia back.
const pinia = createPinia()
beforeEach(() => {
  for (const store of getStores(pinia)) store.$dispose()
  pinia.state.value = {}
  setActivePinia(pinia)
  sample.reset()
  resetStandIns()
})
// These have to finish before the test's document is removed: pages that are still loading, and Vant's navigation bar, which measures
// itself until 300 ms after mounting.
afterAll(() => Promise.all([vi.dynamicImportSettled(), new Promise((done) => setTimeout(done, 310))]))

// dompurify reads a node's name from the base class, where happy-dom doesn't define it. With this, harmless markup passes in unit tests.
// What the purifier removes is tested in the browser.
Object.defineProperty(Node.prototype, 'nodeName', {
  configurable: true,
  get(this: Node) {
    return this instanceof Element ? this.tagName : this.nodeType === Node.TEXT_NODE ? '#text' : ''
  },
})

// The sample gateway handles the app's requests within this process.
axios.defaults.adapter = 'fetch'
globalThis.fetch = async (input, init) =>
  gateway.request(input instanceof Request ? input : new URL(String(input), location.origin).href, init)

// Elements have no size here, so a virtual list would show no rows. This replacement shows all of them.
vi.mock('virtua/vue', () => ({
  Virtualizer: ({ data }: { data: unknown[] }, { slots }: SetupContext) => data.map((item, index) => slots.default?.({ item, index })),
}))
