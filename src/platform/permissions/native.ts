import { Camera } from '@capacitor/camera'
import { LocalNotifications } from '@capacitor/local-notifications'
import { openAppSettings } from '../apps'
import { AndroidApp } from '../apps/plugin'
import { shellSystem } from '../shell'
import { Unavailable } from '../unavailable'
import type { PermissionsContract } from '.'

interface Question {
  check(): Promise<string>
  ask(): Promise<string>
}

/** Android's own photo picker needs no permission, so this one counts as granted there. */
const photos: Question = {
  check: async () => (await Camera.checkPermissions()).photos,
  ask: async () => (await Camera.requestPermissions({ permissions: ['photos'] })).photos,
}

/**
 * The location permission goes through `AndroidApp`, because the location plugin doesn't respond while the phone's
 * location is off. An approximate location is enough, and the user may allow only that.
 */
const questions: Record<string, Question | undefined> = {
  'android.permission.ACCESS_FINE_LOCATION': {
    check: async () => (await AndroidApp.checkPermissions()).coarseLocation,
    ask: async () => (await AndroidApp.requestPermissions({ permissions: ['location'] })).coarseLocation,
  },
  'android.permission.CAMERA': {
    check: async () => (await Camera.checkPermissions()).camera,
    ask: async () => (await Camera.requestPermissions({ permissions: ['camera'] })).camera,
  },
  'android.permission.READ_EXTERNAL_STORAGE': photos,
  photoLibrary: photos,
  'android.permission.POST_NOTIFICATIONS': {
    check: async () => (await LocalNotifications.checkPermissions()).display,
    ask: async () => (await LocalNotifications.requestPermissions()).display,
  },
}

function questionOf(name: string): Question {
  const question = questions[name]
  if (!question) throw new Unavailable(name)
  return question
}

const isYes = (state: string): boolean => state === 'granted' || state === 'limited'

export const isGranted: PermissionsContract['isGranted'] = async (name) => isYes(await questionOf(name).check())

export const wouldShowRationale: PermissionsContract['wouldShowRationale'] = async (name) =>
  (await questionOf(name).check()) === 'prompt-with-rationale'

export const requestPermissions: PermissionsContract['requestPermissions'] = async (names) => {
  const granted: string[] = []
  for (const name of names) if (isYes(await questionOf(name).ask())) granted.push(name)
  return granted
}

export const getIosAuthorizations: PermissionsContract['getIosAuthorizations'] = async () => {
  const state = await photos.check()
  const photoLibrary = state === 'granted' ? 'authorized' : state
  return { photoLibrary, album: photoLibrary }
}

const notifications = 'android.permission.POST_NOTIFICATIONS'

export const mayNotify: PermissionsContract['mayNotify'] = () => isGranted(notifications)

export const openNotificationSettings: PermissionsContract['openNotificationSettings'] = async () => {
  if (shellSystem() !== 'ios') return AndroidApp.openNotificationSettings()
  // Until iOS has asked the user, the app's settings have no switch for notifications.
  const question = questionOf(notifications)
  if ((await question.check()) === 'prompt') await question.ask()
  else await openAppSettings()
}
