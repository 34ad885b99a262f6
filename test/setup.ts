import { config, enableAutoUnmount } from '@vue/test-utils'
import axios from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import Vant from 'vant'
import { afterAll, afterEach, beforeEach } from 'vitest'
import { gateway } from '../gateway/app'

config.global.plugins = [Vant]
enableAutoUnmount(afterEach)
beforeEach(() => {
  setActivePinia(createPinia())
})
// Vant's navigation bar measures itself until 300 ms after mounting, which must not outlive the test's document.
afterAll(() => new Promise((done) => setTimeout(done, 310)))

// Requests of the app under test are answered by the sample gateway in this process.
axios.defaults.adapter = 'fetch'
globalThis.fetch = async (input, init) =>
  gateway.request(input instanceof Request ? input : new URL(String(input), location.origin).href, init)
