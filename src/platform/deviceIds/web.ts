import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { DeviceIdentityPlugin } from './plugin'

const zeros = '00000000-0000-0000-0000-000000000000'

const simulate = async (id: string): Promise<string> => {
  if (standIns.deviceIds === 'missing') throw new Unavailable('The device id')
  if (standIns.deviceIds === 'never') return new Promise(() => {})
  if (standIns.deviceIds === 'zeros') return zeros
  return standIns.deviceIds === 'given' ? id : ''
}

export const init: DeviceIdentityPlugin['init'] = async () => {
  await simulate('')
}
export const getUniqueDeviceId: DeviceIdentityPlugin['getUniqueDeviceId'] = async () => ({
  id: await simulate('sample-device'),
})
export const getOaid: DeviceIdentityPlugin['getOaid'] = async () => ({
  oaid: await simulate('5a3b1c9e-0000-4000-8000-000000000a1d'),
})
export const getSystemOaid = getOaid
export const getIdfa: DeviceIdentityPlugin['getIdfa'] = async () => ({
  idfa: await simulate('5A3B1C9E-0000-4000-8000-00000001DFA0'),
})
