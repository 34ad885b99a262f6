import { inShell } from '../shell'
import { isIos } from '../system'

const load = () => import('./plugin')

/**
 * The device identity service. It passes its results to a callback: an empty text if it fails. It
 * may also never call back.
 */
export const deviceIdentity = {
  initSDKByJs(completeListener: (result: unknown) => void): void {
    load()
      .then(({ DeviceIdentity }) => DeviceIdentity.init())
      .then(completeListener, completeListener)
  },
  getUniqueDeviceIdByJs(valueDone: (id: string) => void): void {
    load()
      .then(({ DeviceIdentity }) => DeviceIdentity.getUniqueDeviceId())
      .then(
        ({ id }) => valueDone(id),
        () => valueDone(''),
      )
  },
  getOAIDByJs(valueDone: (oaid: string) => void): void {
    load()
      .then(({ DeviceIdentity }) => DeviceIdentity.getOaid())
      .then(
        ({ oaid }) => valueDone(oaid),
        () => valueDone(''),
      )
  },
}

/**
 * Ids from the system itself. `idfa` is the advertising id of iOS, and `uuid` identifies this phone or installation.
 */
export async function getRuntimeDeviceInfo(): Promise<{ idfa: string; uuid: string }> {
  const info = { idfa: '', uuid: '' }
  if (isIos()) {
    const { DeviceIdentity } = await load()
    info.idfa = (await DeviceIdentity.getIdfa()).idfa
  }
  if (inShell()) {
    const { Device } = await import('@capacitor/device')
    info.uuid = (await Device.getId()).identifier
  }
  return info
}

/** Android's advertising id, from the system itself. */
export const getRuntimeOaid = async (): Promise<{ oaid: string }> => (await load()).DeviceIdentity.getSystemOaid()
