import { createPinia, defineStore, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import { storage } from '@/platform/storage'
import { persistence } from './persistence'

const useCart = defineStore('cart', {
  state: () => ({ owner: '', items: [] as string[], address: {} as Record<string, string>, open: false }),
  persist: { key: 'cartData', paths: ['owner', 'items', 'address'] },
})

/** As after a new start of the app. */
const start = () => {
  const pinia = createPinia().use(persistence)
  createApp({}).use(pinia)
  setActivePinia(pinia)
  return useCart()
}

it('keeps the named fields across starts, from the moment they change', () => {
  const cart = start()
  cart.address.city = '杭州'
  cart.$patch({ owner: '栗子', open: true })
  expect(storage.get('cartData')).toEqual({ owner: '栗子', items: [], address: { city: '杭州' } })
  expect(start().$state).toEqual({ owner: '栗子', items: [], address: { city: '杭州' }, open: false })
})

it.each([
  ['one damaged field', { owner: '栗子', items: { 0: 'a' }, address: null, open: true }, '栗子'],
  ['another form altogether', '栗子', ''],
])('drops what does not fit: %s', (_, stored, owner) => {
  storage.set('cartData', stored)
  expect(start().$state).toEqual({ owner, items: [], address: {}, open: false })
})
