import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import { bus } from '@/base/bus'
import { useMerchbillStore } from './modules/merchbill'
import { useShareListStore } from './modules/shareList'
import { resetUserStores } from './resetUserStores'

it('removes the goods that a user has chosen before another user takes over', () => {
  const pinia = createPinia().use(resetUserStores)
  createApp({}).use(pinia)
  setActivePinia(pinia)
  useMerchbillStore().setMerchbillList([{ originGoodsId: '1' }])
  useShareListStore().setPendingFromMoment({ originGoodsId: '1' })
  bus.emit('user:gone')
  expect([useMerchbillStore().merchbillList, useShareListStore().pendingGoods]).toEqual([[], []])
})
