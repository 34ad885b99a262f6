import type { IosAuthorizations } from './plugin'

export type { IosAuthorizations }

const load = () => import('./plugin')

/** Android; the name is the system's own, such as "android.permission.CAMERA". */
export const isGranted = async (name: string): Promise<boolean> => (await (await load()).Permissions.isGranted({ name })).granted

/** Android: whether the user has refused the permission before and may be asked again. */
export const wouldShowRationale = async (name: string): Promise<boolean> =>
  (await (await load()).Permissions.wouldShowRationale({ name })).show

/** Has the system ask the user, and answers those of the names that are granted now. On iOS for "photoLibrary" alone. */
export const requestPermissions = async (names: string[]): Promise<string[]> =>
  (await (await load()).Permissions.request({ names })).granted

/** iOS: what the user has allowed, as the system says it: "authorized", "limited", "denied" or another word. */
export const getIosAuthorizations = async (): Promise<IosAuthorizations> => (await load()).Permissions.getIosAuthorizations()

/** Whether the system lets the app notify the user. */
export const mayNotify = async (): Promise<boolean> => (await (await load()).Permissions.mayNotify()).allowed

/** Opens the system's page on which the user lets the app notify him. Fails where none opens. */
export const openNotificationSettings = async (): Promise<void> => (await load()).Permissions.openNotificationSettings()
