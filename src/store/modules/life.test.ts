import { createPinia, setActivePinia } from 'pinia'
import { afterEach, expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { useLifeStore } from './life'

afterEach(() => storage.remove('locationInfo'))

test('merges a new location into the saved one, but never keeps old coordinates', () => {
  useLifeStore().setLocation({ longitude: 113.2, latitude: '23.1291234', city: '广州市' })
  useLifeStore().setLocation({ latitude: 0, poiName: '塔' })
  useLifeStore().setLocation({ longitude: '113.2', latitude: 23.1291234, address: '路' })
  const place = { longitude: '113.200000', latitude: '23.129123', city: '广州市', poiName: '塔', address: '路' }
  expect(useLifeStore().locationInfo).toEqual(place)
  setActivePinia(createPinia())
  expect(useLifeStore().locationInfo).toEqual(place)
  useLifeStore().setLocation({ latitude: 0 })
  expect(useLifeStore().locationInfo).toMatchObject({ longitude: '', latitude: '' })
})

test.each([
  ['a text', '广州', null],
  [
    'a record with broken coordinates',
    { longitude: 'x', city: '广州市' },
    { longitude: '', latitude: '', city: '广州市' },
  ],
])('drops what is invalid when the saved location is %s', (_, stored, read) => {
  storage.set('locationInfo', stored)
  expect(useLifeStore().locationInfo).toEqual(read)
})
