import { query } from '@/common/service/client'
import { type LanAddress, setLanToken, startLanServer, stopLanServer } from '@/platform/lanServer'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import type { LoginFlow } from './deviceLogin'

const maxReports = 3

/**
 * Lets the service find the user's phone in its local network. The app starts a small server on the phone and reports
 * its address. The service returns a token, which the server sends back when the service connects to it. The login
 * continues even if any of this fails.
 */
export function lanVerification(): NonNullable<LoginFlow['lan']> {
  let address: LanAddress | undefined
  /** How often the address was reported for the current code. */
  let reports = 0
  let latestCode = 0

  let last: Promise<unknown> = Promise.resolve()
  /**
   * Runs steps one after another, because a server that is still starting can't be stopped and would keep listening.
   */
  function enqueue(step: () => Promise<void>): void {
    last = last.then(step).catch((error) => console.debug('LAN verification:', error))
  }

  return {
    /** Has to be called for each new code. */
    begin() {
      const ownCode = ++latestCode
      reports = 0
      enqueue(() => setLanToken(''))
      enqueue(async () => {
        if (ownCode === latestCode) address ??= await startLanServer()
      })
    },
    async report(uuid) {
      const ownCode = latestCode
      const { deviceId } = useCloudBillStore().device ?? {}
      if (!address || !deviceId || reports >= maxReports) return
      reports++
      const body = { uuid, ...address, deviceId }
      const request = query<{ token?: string } | null>('/api/vov/loginV2/login/getverifytoken', body, { isQuiet: true })
      const reply = await request.catch(() => undefined)
      const token = reply?.data?.token
      // A token for an earlier code is dropped, because the new code gets its own.
      if (!token || ownCode !== latestCode) return
      reports = maxReports
      enqueue(() => setLanToken(token))
    },
    end() {
      latestCode++
      enqueue(async () => {
        address = undefined
        await stopLanServer()
      })
    },
  }
}
