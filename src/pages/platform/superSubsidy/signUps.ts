import { promiseTimeout } from '@vueuse/core'
import { type InjectionKey, provide, reactive } from 'vue'
import { sureOf } from '@/common/answers/sureOf'
import { post, refusalOf } from '@/common/service/client'
import { registerAllSuperSubsidy } from '@/common/service/subsidies'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'
import { pushOnce } from '@/router/pushOnce'
import { useUserStore } from '@/store/modules/user'
import { isSignedUp, type SuperSubsidyGoods } from './subsidyGoods'

const registerSuperSubsidy = (body: Pick<SuperSubsidyGoods, 'activityId'>) =>
  post('/api/mktPukBanner/registerSuperSubsidy', body, { isLossTold: true })

/** Signs the user up for one row of the list. */
export const signUpKey: InjectionKey<(item: SuperSubsidyGoods) => Promise<unknown>> = Symbol('signUp')

interface List {
  state: { data: object[] }
  renewRows(): Promise<boolean>
}

/** Signs the user up for what a page lists; its rows, which get `signUpKey`, then tell it at once, and after that as the gateway does. */
export function useSignUps(list: () => List) {
  const rows = () => list().state.data as SuperSubsidyGoods[]
  const mark = (items: SuperSubsidyGoods[]) => {
    for (const item of items) reactive(item).registerStatus = 1
  }
  /** What the user is told of it waits a moment for the rows: a failure there would take its place. */
  const renew = () => Promise.race([list().renewRows(), promiseTimeout(1000)])

  async function signUp(items: () => SuperSubsidyGoods[], send: () => Promise<unknown>): Promise<void> {
    // After a lost answer the rows know whether it was done, unless he had been signed up for all of them before.
    const canTell = !items().every(isSignedUp)
    const isDone = async () => {
      if (!canTell || !(await list().renewRows())) throw new Error('unknown')
      return items().every(isSignedUp)
    }
    try {
      await sureOf(send, isDone)
    } catch (reason) {
      // It isn't as the rows show it.
      if (refusalOf(reason)) await renew()
      throw reason
    }
    mark(items())
    await renew()
  }

  provide(signUpKey, async (item) => {
    if (!useUserStore().isLogin) return pushOnce('/pages/login/index')
    const send = () => registerSuperSubsidy({ activityId: item.activityId })
    await whileLoading(() => signUp(() => [reactive(item)], send), '报名中...')
    toast('报名成功')
  })

  async function registerAll(): Promise<number> {
    let count = 0
    await signUp(rows, async () => {
      count = (await registerAllSuperSubsidy()).data?.registerCount ?? 0
    })
    return count
  }
  let running: Promise<number> | undefined
  /** Answers for how many goods he is newly signed up. There is one request at a time, also for who has gone back meanwhile. */
  function signUpForAll(): Promise<number> {
    running ??= registerAll().finally(() => {
      running = undefined
    })
    return running
  }
  return { signUpForAll }
}
