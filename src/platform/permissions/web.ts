import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { PermissionsContract } from '.'

const stateOf = (name: string) => standIns.permissions[name] ?? standIns.permissions['*'] ?? 'ask'
const isGrantedNow = (name: string): boolean => ['granted', 'limited'].includes(stateOf(name))

export const isGranted: PermissionsContract['isGranted'] = async (name) => isGrantedNow(name)

export const wouldShowRationale: PermissionsContract['wouldShowRationale'] = async (name) => stateOf(name) === 'refused'

export const requestPermissions: PermissionsContract['requestPermissions'] = async (names) => {
  for (const name of names) if (stateOf(name) === 'ask') standIns.permissions[name] = 'granted'
  return names.filter(isGrantedNow)
}

const iosWords = {
  granted: 'authorized',
  limited: 'limited',
  ask: 'not determined',
  refused: 'denied',
  refusedForGood: 'denied',
}

export const getIosAuthorizations: PermissionsContract['getIosAuthorizations'] = async () => ({
  photoLibrary: iosWords[stateOf('photoLibrary')],
  album: iosWords[stateOf('album')],
})

const notifications = 'android.permission.POST_NOTIFICATIONS'

export const mayNotify: PermissionsContract['mayNotify'] = async () => isGrantedNow(notifications)

/** Simulates a user who allows notifications there. */
export const openNotificationSettings: PermissionsContract['openNotificationSettings'] = async () => {
  if (!standIns.appSettings) throw new Unavailable('The notification settings')
  standIns.permissions[notifications] = 'granted'
}
