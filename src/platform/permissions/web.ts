import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { PermissionsPlugin } from './plugin'

const stateOf = (name: string) => standIns.permissions[name] ?? standIns.permissions['*'] ?? 'ask'
const isGrantedNow = (name: string): boolean => ['granted', 'limited'].includes(stateOf(name))

export const isGranted: PermissionsPlugin['isGranted'] = async ({ name }) => ({ granted: isGrantedNow(name) })

export const wouldShowRationale: PermissionsPlugin['wouldShowRationale'] = async ({ name }) => ({ show: stateOf(name) === 'refused' })

export const request: PermissionsPlugin['request'] = async ({ names }) => {
  for (const name of names) if (stateOf(name) === 'ask') standIns.permissions[name] = 'granted'
  return { granted: names.filter(isGrantedNow) }
}

const iosWords = { granted: 'authorized', limited: 'limited', ask: 'not determined', refused: 'denied', refusedForGood: 'denied' }

export const getIosAuthorizations: PermissionsPlugin['getIosAuthorizations'] = async () => ({
  photoLibrary: iosWords[stateOf('photoLibrary')],
  album: iosWords[stateOf('album')],
})

const notifications = 'android.permission.POST_NOTIFICATIONS'

export const mayNotify: PermissionsPlugin['mayNotify'] = async () => ({ allowed: isGrantedNow(notifications) })

/** The user allows them there. */
export const openNotificationSettings: PermissionsPlugin['openNotificationSettings'] = async () => {
  if (!standIns.appSettings) throw new Unavailable('The notification settings')
  standIns.permissions[notifications] = 'granted'
}
