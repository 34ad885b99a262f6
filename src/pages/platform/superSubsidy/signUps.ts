import { promiseTimeout } from '@vueuse/core'
import { type InjectionKey, provide, reactive } from 'vue'
import { sendAndVerify } from '@/common/requests/sendAndVerify'
import { shareRunning } from '@/common/requests/shareRunning'
import { post, refusalOf } from '@/common/service/client'
import { registerAllSuperSubsidy } from '@/common/service/subsidies'
import { whileLoading } from '@/common/taps/whileLoading'
import { nav, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { isSignedUp, type SuperSubsidyGoods } from './subsidyGoods'

const registerSuperSubsidy = (body: Pick<SuperSubsidyGoods, 'activityId'>) =>
  post('/api/mktPukBanner/registerSuperSubsidy', body, { handlesNetworkError: true })

/** Signs the user up for one item of the list. */
export const SIGN_UP: InjectionKey<(item: SuperSubsidyGoods) => Promise<unknown>> = Symbol('signUp')

interface List {
  state: { data: object[] }
  updateRowsInPlace(): Promise<boolean>
}

/**
 * Signs the user up for the goods in a page's list, and provides `SIGN_UP` for its rows. After a sign-up the rows show
 * it immediately, and are then updated from the gateway.
 */
export function useSignUps(list: () => List) {
  const rows = () => list().state.data as SuperSubsidyGoods[]
  const markSignedUp = (items: SuperSubsidyGoods[]) => {
    for (const item of items) reactive(item).registerStatus = 1
  }
  /**
   * Updates the rows, but waits for this one second at most. The toast with the result is shown afterwards. Otherwise
   * the toast of a failed update would replace it.
   */
  const updateRows = () => Promise.race([list().updateRowsInPlace(), promiseTimeout(1000)])

  async function signUp(items: () => SuperSubsidyGoods[], send: () => Promise<unknown>): Promise<void> {
    // After a lost response, the updated rows show whether the sign-up worked, unless the user had already
    // signed up for all of them.
    const canVerify = !items().every(isSignedUp)
    const isDone = async () => {
      if (!canVerify || !(await list().updateRowsInPlace())) throw new Error('The sign-up cannot be verified')
      return items().every(isSignedUp)
    }
    try {
      await sendAndVerify(send, isDone)
    } catch (reason) {
      // A refusal means that the rows are out of date.
      if (refusalOf(reason)) await updateRows()
      throw reason
    }
    markSignedUp(items())
    await updateRows()
  }

  provide(SIGN_UP, async (item) => {
    if (!useUserStore().isLogin) return nav.pushOnce('/pages/login/index')
    const send = () => registerSuperSubsidy({ activityId: item.activityId })
    await whileLoading(() => signUp(() => [reactive(item)], send), '报名中...')
    toast('报名成功')
  })

  /**
   * Resolves with the number of new sign-ups. Only one request runs at a time, even if the user has
   * pressed back and tapped again.
   */
  const signUpForAll = shareRunning(async () => {
    let count = 0
    await signUp(rows, async () => {
      count = (await registerAllSuperSubsidy()).data?.registerCount ?? 0
    })
    return count
  })
  return { signUpForAll }
}
