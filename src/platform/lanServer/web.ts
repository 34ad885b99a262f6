import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { LanServerPlugin } from './plugin'

const check = (): void => {
  if (standIns.lanServer === 'missing') throw new Unavailable('A server in the local network')
}

export const startServerByJs: LanServerPlugin['startServerByJs'] = async ({ minPort }) => {
  check()
  return { port: minPort }
}
export const getLanIPByJs: LanServerPlugin['getLanIPByJs'] = async () => ({
  ip: standIns.lanServer === 'noWifi' ? '' : '192.168.1.20',
})
export const setTokenByJs: LanServerPlugin['setTokenByJs'] = async () => check()
export const stopServerByJs: LanServerPlugin['stopServerByJs'] = async () => check()
export const addListener: LanServerPlugin['addListener'] = async () => {
  check()
  return { remove: async () => {} }
}
