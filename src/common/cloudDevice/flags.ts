import { get } from '@/common/service/client'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { useUserStore } from '@/store/modules/user'

/** Something that the gateway says of the user's devices. Whoever needs it waits for it, and asks again where that has failed. */
function flag(path: string, take: (value: number | null) => void) {
  let asked: { by: string; answer: Promise<void> } | undefined
  function refresh(): Promise<void> {
    const answer = get<number | null>(path).then(({ data }) => take(data))
    const question = { by: useUserStore().accessToken, answer }
    asked = question
    answer.catch(() => {
      if (asked === question) asked = undefined
    })
    return answer
  }
  return { refresh, known: () => (asked?.by === useUserStore().accessToken ? asked.answer : refresh()) }
}

const login = flag('/api/vov/loginV2/version/info', (version) => useCloudBillStore().setCloudBillingLogin(Number(version ?? 0)))
const model = flag('/api/vov/sourceGroupRelation/getOldNewFlag', (value) => {
  const store = useCloudBillStore()
  store.setOldNewFlag(Number(value ?? store.oldNewFlag ?? 0))
})

/** The device's WeChat is logged in by relay, else by the server. */
export async function isLoginByRelay(): Promise<boolean> {
  await login.known()
  return useCloudBillStore().cloudBillingLogin === 0
}

/** A follow task may have several sources, and more groups may be switched on. */
export async function hasSeveralSources(): Promise<boolean> {
  await model.known()
  return useCloudBillStore().oldNewFlag === 1
}

/** Asks for both anew. Never fails. */
export async function refreshCloudFlags(): Promise<void> {
  await Promise.allSettled([login.refresh(), model.refresh()])
}
