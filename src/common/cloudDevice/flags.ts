import { get } from '@/common/service/client'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { useUserStore } from '@/store/modules/user'

/**
 * A value that the gateway has for the user's devices. `refresh` always loads it. `ensureLoaded` waits for the last
 * request, and only loads the value again after a failure or a new login.
 */
function createFlag(path: string, save: (value: number | null) => void) {
  let lastRequest: { accessToken: string; response: Promise<void> } | undefined
  function refresh(): Promise<void> {
    const response = get<number | null>(path).then(({ data }) => save(data))
    const request = { accessToken: useUserStore().accessToken, response }
    lastRequest = request
    response.catch(() => {
      if (lastRequest === request) lastRequest = undefined
    })
    return response
  }
  function ensureLoaded(): Promise<void> {
    if (lastRequest?.accessToken === useUserStore().accessToken) return lastRequest.response
    return refresh()
  }
  return { refresh, ensureLoaded }
}

const loginVersion = createFlag('/api/vov/loginV2/version/info', (version) =>
  useCloudBillStore().setCloudBillingLogin(Number(version ?? 0)),
)
const oldNewFlag = createFlag('/api/vov/sourceGroupRelation/getOldNewFlag', (value) => {
  const store = useCloudBillStore()
  store.setOldNewFlag(Number(value ?? store.oldNewFlag ?? 0))
})

/** Whether the device's WeChat is logged in by relay. Otherwise it is logged in by the server. */
export async function isLoginByRelay(): Promise<boolean> {
  await loginVersion.ensureLoaded()
  return useCloudBillStore().cloudBillingLogin === 0
}

/** Whether a follow task can have several source groups. If so, more groups can be switched on, too. */
export async function hasSeveralSources(): Promise<boolean> {
  await oldNewFlag.ensureLoaded()
  return useCloudBillStore().oldNewFlag === 1
}

/** Reloads both values. Never rejects. */
export async function refreshCloudFlags(): Promise<void> {
  await Promise.allSettled([loginVersion.refresh(), oldNewFlag.refresh()])
}
