import { query } from '@/common/service/client'
import { type LanAddress, setLanToken, startLanServer, stopLanServer } from '@/platform/lanServer'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import type { LoginFlow } from './deviceLogin'

const mostReports = 3

/**
 * Lets the service find the user's phone in its local network: it is told the address of a small server there, and gives a token that
 * the server shows to its check. Whatever fails here, the login goes on.
 */
export function lanVerification(): NonNullable<LoginFlow['lan']> {
  let address: LanAddress | undefined
  /** Of the current code. */
  let reports = 0
  let code = 0

  let last: Promise<unknown> = Promise.resolve()
  /** A server that is still starting can't be stopped: it would go on listening. */
  function inTurn(step: () => Promise<void>): void {
    last = last.then(step).catch((error) => console.debug('LAN verification:', error))
  }

  return {
    /** For each new code. */
    begin() {
      const own = ++code
      reports = 0
      inTurn(() => setLanToken(''))
      inTurn(async () => {
        if (own === code) address ??= await startLanServer()
      })
    },
    async report(uuid) {
      const own = code
      const { deviceId } = useCloudBillStore().device ?? {}
      if (!address || !deviceId || reports >= mostReports) return
      reports++
      const question = { uuid, ...address, deviceId }
      const answer = await query<{ token?: string } | null>('/api/vov/loginV2/login/getverifytoken', question, { isQuiet: true }).catch(
        () => null,
      )
      const token = answer?.data?.token
      // The next code has a token of its own.
      if (!token || own !== code) return
      reports = mostReports
      inTurn(() => setLanToken(token))
    },
    end() {
      code++
      inTurn(async () => {
        address = undefined
        await stopLanServer()
      })
    },
  }
}
