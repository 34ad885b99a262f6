import { openAppSettings, openUrl } from '@/platform/apps'
import { getIosAuthorizations, isGranted, requestPermissions, wouldShowRationale } from '@/platform/permissions'
import { isAndroid, isIos } from '@/platform/system'
import { isUnavailable } from '@/platform/unavailable'
import { ask, explain } from '@/router'

export const PERMISSION_TYPES = {
  LOCATION: 'location',
  LOCATION_WHEN_IN_USE: 'locationWhenInUse',
  LOCATION_ALWAYS: 'locationAlways',
  CAMERA: 'camera',
  ALBUM: 'album',
  PHOTO_LIBRARY: 'photoLibrary',
  PUSH: 'push',
  NOTIFICATION: 'notification',
  WRITE_EXTERNAL_STORAGE: 'writeExternalStorage',
  READ_EXTERNAL_STORAGE: 'readExternalStorage',
  CONTACT: 'contact',
  CALL_PHONE: 'callPhone',
  SEND_SMS: 'sendSms',
  GET_INSTALLED_APPS: 'getInstalledApps',
  FINGERPRINT: 'fingerprint',
  FACE_ID: 'faceID',
} as const

/** 'notDetermined': the user was never asked or, on Android, has refused permanently. */
export type PermissionStatus = 'granted' | 'denied' | 'notDetermined'

interface Permission {
  /** The name in texts for the user. */
  name: string
  android: string
  /** The system names on iOS and on other systems. Absent if they are the same as the type. */
  ios?: string
  other?: string
}

const fineLocation = 'android.permission.ACCESS_FINE_LOCATION'
const readStorage = 'android.permission.READ_EXTERNAL_STORAGE'
const writeStorage = 'android.permission.WRITE_EXTERNAL_STORAGE'
const notifications = 'android.permission.POST_NOTIFICATIONS'
const tasks = 'android.permission.GET_TASKS'
const biometric = 'android.permission.USE_BIOMETRIC'

const permissions: Record<string, Permission | undefined> = {
  location: { name: '位置', android: fineLocation },
  locationWhenInUse: { name: '位置(使用时)', android: fineLocation, other: fineLocation },
  locationAlways: { name: '位置(始终)', android: fineLocation, other: fineLocation },
  camera: { name: '相机', android: 'android.permission.CAMERA' },
  album: { name: '相册', android: readStorage, ios: 'photoLibrary', other: 'photoLibrary' },
  photoLibrary: { name: '照片库', android: readStorage, other: readStorage },
  push: { name: '推送通知', android: notifications },
  notification: { name: '通知', android: notifications, other: notifications },
  writeExternalStorage: { name: '存储写入', android: writeStorage, ios: writeStorage, other: writeStorage },
  readExternalStorage: { name: '存储读取', android: readStorage, ios: readStorage, other: readStorage },
  contact: { name: '通讯录', android: 'android.permission.READ_CONTACTS' },
  callPhone: { name: '拨打电话', android: 'android.permission.CALL_PHONE' },
  sendSms: { name: '发送短信', android: 'android.permission.SEND_SMS' },
  getInstalledApps: { name: '获取应用列表', android: tasks, ios: tasks, other: tasks },
  fingerprint: { name: '指纹识别', android: 'android.permission.USE_FINGERPRINT' },
  faceID: { name: '面容识别', android: biometric, other: biometric },
}

/** Returns the name of a permission in the phone's system. */
export function toSystemPermissionName(type: string): string {
  const permission = permissions[type]
  if (isAndroid()) return permission?.android ?? type
  if (isIos()) return permission?.ios ?? type
  return permission?.other ?? type
}

/** Resolves with `otherwise` if the system doesn't support the request. */
const ifSupported = <T>(request: Promise<T>, otherwise: T): Promise<T> =>
  request.catch((error) => {
    if (isUnavailable(error)) return otherwise
    throw error
  })

const checkPermissionFallback = (type: string): Promise<PermissionStatus> =>
  ifSupported(
    isGranted(toSystemPermissionName(type)).then((granted) => (granted ? 'granted' : 'denied')),
    'notDetermined',
  )

export async function checkPermission(type: string): Promise<PermissionStatus> {
  if (isIos()) {
    // iOS asks for all other permissions itself when they are first used.
    if (type !== PERMISSION_TYPES.PHOTO_LIBRARY) return 'granted'
    const { photoLibrary, album } = await getIosAuthorizations()
    const answer = photoLibrary || album
    if (answer === 'denied') return 'denied'
    return answer === 'authorized' || answer === 'limited' ? 'granted' : 'notDetermined'
  }
  if (!isAndroid()) return checkPermissionFallback(type)
  const name = toSystemPermissionName(type)
  try {
    if (await isGranted(name)) return 'granted'
    return (await wouldShowRationale(name)) ? 'denied' : 'notDetermined'
  } catch {
    return checkPermissionFallback(type)
  }
}

/** Lets the system ask the user. Resolves with whether the permission is granted afterwards. */
async function requestSystemPermission(type: string): Promise<boolean> {
  if (!isAndroid() && !isIos()) return false
  const granted = await ifSupported(requestPermissions([toSystemPermissionName(type)]), [])
  return isAndroid() ? granted.length > 0 : (await checkPermission(type)) === 'granted'
}

/** Explains how to find the system settings, for phones where the app can't open them. */
export async function showManualPermissionGuide(system?: 'ios' | 'android'): Promise<void> {
  const ways = {
    ios: '请手动打开：设置 > 隐私与安全性 > 找到本应用 > 开启所需权限',
    android: '请手动打开：设置 > 应用管理 > 找到本应用 > 权限 > 开启所需权限',
  }
  const content = system ? ways[system] : '请手动到系统设置中找到本应用，开启所需权限'
  await explain(content, { title: '手动开启权限' })
}

async function openIosPrivacySettings(): Promise<void> {
  for (const address of ['App-Prefs:ROOT=Privacy', 'app-settings:', 'prefs:root=Privacy']) {
    try {
      return await openUrl(address)
    } catch {
      // The next address may work.
    }
  }
  setTimeout(() => void showManualPermissionGuide('ios'), 500)
}

const openIOSSettings = (): Promise<void> => openAppSettings().catch(openIosPrivacySettings)
const openAndroidAppSettings = (): Promise<void> => openAppSettings().catch(() => showManualPermissionGuide('android'))

async function offerSettings(content: string): Promise<void> {
  if (!(await ask({ title: '权限申请', content, confirmText: '去设置' }))) return
  if (isIos()) await openIOSSettings()
  else if (isAndroid()) await openAndroidAppSettings()
  else await showManualPermissionGuide()
}

export interface PermissionRequestOptions {
  title?: string
  message?: string
  /** Shown with a button that opens the system settings, after the system has refused. */
  settingsMessage?: string
  /** If false, only the system's own dialog is shown. */
  showModal?: boolean
  /** Asks for the user's consent, instead of the default dialog. */
  customModal?: (type: string) => Promise<boolean>
}

/**
 * Requests a permission and resolves with whether it is granted in the end. Explains the reason before the system asks,
 * and offers to open the settings if the system refuses. Never rejects.
 */
export async function requestPermissionWithGuide(
  type: string,
  options: PermissionRequestOptions = {},
): Promise<boolean> {
  const name = permissions[type]?.name ?? type
  const { title = '权限申请', message = `应用需要获取${name}权限`, showModal = true, customModal } = options
  const askConsent = customModal ?? (() => ask({ title, content: message, confirmText: '授权' }))
  try {
    if ((await checkPermission(type)) === 'granted') return true
    if (showModal && !(await askConsent(type))) return false
    const granted = await requestSystemPermission(type)
    if (!granted && showModal) void offerSettings(options.settingsMessage ?? `请在设置中手动开启${name}权限`)
    return granted
  } catch (error) {
    console.debug(`${name}权限申请失败:`, error)
    return false
  }
}
