import { promiseTimeout } from '@vueuse/core'
import { randomId } from '@/base/randomId'
import { deviceIdentity, getRuntimeDeviceInfo, getRuntimeOaid } from '@/platform/deviceIds'
import { storage } from '@/platform/storage'
import { getSystemInfo, isAndroid, isIos } from '@/platform/system'

export interface AdvertisingIdResult {
  /** Empty when the phone gives none. */
  advertisingId: string
  advertisingType: '' | 'idfa' | 'oaid'
}

const longestWait = 6000
const storageKey = '__device_unique_id__'

/** Whoever gives ids may fail, or never answer: both count as the empty text. */
const idFrom = (answer: Promise<unknown>): Promise<string> =>
  Promise.race([answer, promiseTimeout(longestWait)]).then(
    (id) => (typeof id === 'string' ? id.trim() : ''),
    () => '',
  )

let deviceIdPluginReady: Promise<unknown> | undefined

/** Android: the device-identity service has to be ready before it can answer. */
export function initDeviceIdPlugin(): void {
  if (isAndroid()) deviceIdPluginReady ??= idFrom(new Promise(deviceIdentity.initSDKByJs))
}

/** The service's id; while it gives none, one made here, which stays the same. */
export async function getDeviceUniqueId(): Promise<string> {
  await deviceIdPluginReady
  const given = await idFrom(new Promise(deviceIdentity.getUniqueDeviceIdByJs))
  if (!given) console.warn('The device-identity service gives no device id')
  const stored = storage.get(storageKey)
  const id = given || (typeof stored === 'string' && stored) || randomId()
  if (id !== stored) storage.set(storageKey, id)
  return id
}

/** Zeros are how a system says that the user doesn't want to be recognised. */
const withoutZeros = (id: string): string => (/^[0-]*$/.test(id) ? '' : id)

async function getAdvertisingIdOnce(): Promise<AdvertisingIdResult> {
  const [advertisingType, answer] = isIos()
    ? (['idfa', getRuntimeDeviceInfo().then(({ idfa }) => idfa)] as const)
    : (['oaid', new Promise(deviceIdentity.getOAIDByJs)] as const)
  return { advertisingId: withoutZeros(await idFrom(answer)), advertisingType }
}

/** What Android itself knows, where the service gives nothing. */
async function getRuntimeId(): Promise<string> {
  const oaid = withoutZeros(await idFrom(getRuntimeOaid().then((answer) => answer.oaid)))
  const { brand, deviceBrand, model } = getSystemInfo()
  if (oaid || !/oneplus|一加/i.test(`${brand} ${deviceBrand} ${model}`)) return oaid
  return idFrom(getRuntimeDeviceInfo().then(({ uuid }) => uuid))
}

/** Android may have the id only later, and is asked again. */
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
