import { enableAutoUnmount } from '@vue/test-utils'
import { createPinia, getStores, setActivePinia } from 'pinia'
import { afterEach, beforeEach, vi } from 'vitest'
import type { SetupContext } from 'vue'
import { resetStandIns } from '@/platform/standIns'
import { gateway } from '../gateway/app'
import { sample } from '../gateway/state'

enableAutoUnmount(afterEach)
// All tests of a file share one Pinia, which is emptied before each test. With a new one each time, a store that an
// earlier test still uses would bring its own Pinia back.
const pinia = createPinia()
beforeEach(() => {
  for (const store of getStores(pinia)) store.$dispose()
  pinia.state.value = {}
  setActivePinia(pinia)
  sample.reset()
  resetStandIns()
})

// The sample gateway handles the app's requests within this process.
globalThis.fetch = async (input, init) => gateway.request(new URL(String(input), location.origin).href, init)

// On a busy machine, the default of one second is too short for a page that no test has opened yet.
const { waitFor } = vi
vi.waitFor = (check, options = 10_000) => waitFor(check, options)

// Elements have no size here, so a virtual list would show no rows. This replacement shows all of them.
vi.mock('virtua/vue', () => ({
  Virtualizer: ({ data }: { data: unknown[] }, { slots }: SetupContext) =>
    data.map((item, index) => slots.default?.({ item, index })),
}))

// dompurify reads a node's name from the base class, where happy-dom doesn't define it. With this, harmless markup
// passes in unit tests. What the purifier removes is tested in the browser.
Object.defineProperty(Node.prototype, 'nodeName', {
  configurable: true,
  get(this: Node) {
    if (this instanceof Element) return this.tagName
    return this.nodeType === Node.TEXT_NODE ? '#text' : ''
  },
})
