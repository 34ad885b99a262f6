import { promiseTimeout } from '@vueuse/core'
import { randomId } from '@/base/randomId'
import { deviceIdentity, getRuntimeDeviceInfo, getRuntimeOaid } from '@/platform/deviceIds'
import { storage } from '@/platform/storage'
import { getSystemInfo, isAndroid, isIos } from '@/platform/system'

export interface AdvertisingIdResult {
  /** Empty if the phone provides none. */
  advertisingId: string
  advertisingType: '' | 'idfa' | 'oaid'
}

const timeout = 6000
const storageKey = '__device_unique_id__'

/** Waits for an id. Resolves with an empty text if the request for it fails or gets no response in time. */
const waitForId = (answer: Promise<unknown>): Promise<string> =>
  Promise.race([answer, promiseTimeout(timeout)]).then(
    (id) => (typeof id === 'string' ? id.trim() : ''),
    () => '',
  )

let deviceIdPluginReady: Promise<unknown> | undefined

/** On Android, starts the device identity service, which has to be ready before it can return ids. */
export function initDeviceIdPlugin(): void {
  if (isAndroid()) deviceIdPluginReady ??= waitForId(new Promise(deviceIdentity.initSDKByJs))
}

/**
 * Returns the id from the device identity service. If there is none, returns a random id, which is
 * stored and stays the same.
 */
export async function getDeviceUniqueId(): Promise<string> {
  await deviceIdPluginReady
  const serviceId = await waitForId(new Promise(deviceIdentity.getUniqueDeviceIdByJs))
  if (!serviceId) console.warn('The device identity service has returned no device id')
  const stored = storage.get(storageKey)
  const storedId = typeof stored === 'string' ? stored : ''
  const id = serviceId || storedId || randomId()
  if (id !== storedId) storage.set(storageKey, id)
  return id
}

/** Returns an empty text for an id that is all zeros. Systems return it if the user doesn't want to be tracked. */
const withoutZeros = (id: string): string => (/^[0-]*$/.test(id) ? '' : id)

async function getAdvertisingIdOnce(): Promise<AdvertisingIdResult> {
  if (isIos()) {
    const idfa = await waitForId(getRuntimeDeviceInfo().then((info) => info.idfa))
    return { advertisingId: withoutZeros(idfa), advertisingType: 'idfa' }
  }
  const oaid = await waitForId(new Promise(deviceIdentity.getOAIDByJs))
  return { advertisingId: withoutZeros(oaid), advertisingType: 'oaid' }
}

/** The id that Android itself provides, in case the device identity service has none. */
async function getRuntimeId(): Promise<string> {
  const oaid = withoutZeros(await waitForId(getRuntimeOaid().then((answer) => answer.oaid)))
  const { brand, deviceBrand, model } = getSystemInfo()
  if (oaid || !/oneplus|一加/i.test(`${brand} ${deviceBrand} ${model}`)) return oaid
  return waitForId(getRuntimeDeviceInfo().then(({ uuid }) => uuid))
}

/** Returns the advertising id. Android may not have it ready yet, so it is requested up to `maxRetry` times. */
export async function getAdvertisingId({ maxRetry = 10, delayMs = 600 } = {}): Promise<AdvertisingIdResult> {
  await deviceIdPluginReady
  let result = await getAdvertisingIdOnce()
  for (let attempt = 1; !isIos() && !result.advertisingId && attempt < maxRetry; attempt++) {
    await promiseTimeout(delayMs)
    result = await getAdvertisingIdOnce()
  }
  if (!result.advertisingId && isAndroid()) result.advertisingId = await getRuntimeId()
  if (!result.advertisingId) console.warn('There is no advertising id')
  return result
}
