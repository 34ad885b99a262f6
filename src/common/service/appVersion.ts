import { query } from './client'

export interface AppVersionRequest {
  packageName: string
  version: string
  /** "0" is Android, "1" any other system. */
  appOsType: '0' | '1'
}

/** Read the switches with `isOn`. */
export interface AppVersion {
  /** On if there is a full update. */
  isForceUpdate?: number | string
  /** On if there is a hot update. */
  isHotFix?: number | string
  /** On if the user can't postpone the update. */
  isForce?: number | string
  content?: string
  url?: string
}

export const queryAppVersion = (body: AppVersionRequest, options?: { isQuiet: boolean }) =>
  query<AppVersion>('/api/app/getAppVersion', body, options)
