import { createPinia, defineStore, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import { storage } from '@/platform/storage'
import { persistence } from './persistence'

const useCart = defineStore('cart', {
  state: () => ({ owner: '', items: [] as string[], address: {} as Record<string, string>, open: false }),
  persist: { key: 'cartData', paths: ['owner', 'items', 'address'] },
})

/** Creates the store as a new start of the app does. */
const start = () => {
  const pinia = createPinia().use(persistence)
  createApp({}).use(pinia)
  setActivePinia(pinia)
  return useCart()
}

it('saves the named fields as soon as they change, and restores them at the next start', () => {
  const cart = start()
  cart.address.city = '杭州'
  cart.$patch({ owner: '栗子', open: true })
  expect(storage.get('cartData')).toEqual({ owner: '栗子', items: [], address: { city: '杭州' } })
  expect(start().$state).toEqual({ owner: '栗子', items: [], address: { city: '杭州' }, open: false })
})

it.each([
  ['fields of another type', { owner: '栗子', items: { 0: 'a' }, address: null, open: true }, '栗子'],
  ['a text instead of an object', '栗子', ''],
])('ignores saved data that does not fit: %s', (_, stored, owner) => {
  storage.set('cartData', stored)
  expect(start().$state).toEqual({ owner, items: [], address: {}, open: false })
})
