import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { createApp } from 'vue'
import { bus } from '@/base/bus'
import { useMerchbillStore } from './modules/merchbill'
import { useShareListStore } from './modules/shareList'
import { usersOwn } from './usersOwn'

it('goods that one user has put aside are gone for the next one', () => {
  const pinia = createPinia().use(usersOwn)
  createApp({}).use(pinia)
  setActivePinia(pinia)
  useMerchbillStore().setMerchbillList([{ originGoodsId: '1' }])
  useShareListStore().setPendingFromMoment({ originGoodsId: '1' })
  bus.emit('user:gone')
  expect([useMerchbillStore().merchbillList, useShareListStore().pendingGoods]).toEqual([[], []])
})
