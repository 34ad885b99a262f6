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

// A second is too little on a busy machine. Nor does any time suffice there for a page that no test has opened yet: once it has been
// read, the wait begins anew.
const { waitFor } = vi
vi.waitFor = (check, options = 5_000) => waitFor(check, options).catch(() => vi.dynamicImportSettled().then(() => waitFor(check, options)))
enableAutoUnmount(afterEach)
// One for all tests of a file, emptied for each: a store that a former test still uses would bring its own Pinia back.
const pinia = createPinia()
beforeEach(() => {
  for (const store of getStores(pinia)) store.$dispose()
  pinia.state.value = {}
  setActivePinia(pinia)
  sample.reset()
  resetStandIns()
})
// What must not outlive the test's document: pages that are still being read, and Vant's navigation bar, which measures itself
// until 300 ms after mounting.
afterAll(() => Promise.all([vi.dynamicImportSettled(), new Promise((done) => setTimeout(done, 310))]))

// dompurify asks the base class for a node's name, where happy-dom has none. With it, harmless markup comes through in unit
// tests; what the purifier takes out is tested in the browser.
Object.defineProperty(Node.prototype, 'nodeName', {
  configurable: true,
  get(this: Node) {
    return this instanceof Element ? this.tagName : this.nodeType === Node.TEXT_NODE ? '#text' : ''
  },
})

// Requests of the app under test are answered by the sample gateway in this process.
axios.defaults.adapter = 'fetch'
globalThis.fetch = async (input, init) =>
  gateway.request(input instanceof Request ? input : new URL(String(input), location.origin).href, init)

// Nothing has a size here, so that a virtual list would show no row: it shows them all.
vi.mock('virtua/vue', () => ({
  Virtualizer: ({ data }: { data: unknown[] }, { slots }: SetupContext) => data.map((item, index) => slots.default?.({ item, index })),
}))
