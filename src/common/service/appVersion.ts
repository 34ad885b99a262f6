import { query } from './client'

export interface AppVersionRequest {
  packageName: string
  version: string
  /** "0" is Android. */
  appOsType: '0' | '1'
}

/** The switches are read by `isOn`. */
export interface AppVersion {
  /** On: a full update exists. */
  isForceUpdate?: number | string
  /** On: a hot update exists. */
  isHotFix?: number | string
  /** On: the user can't put it off. */
  isForce?: number | string
  content?: string
  url?: string
}

export const queryAppVersion = (body: AppVersionRequest, options?: { isQuiet: boolean }) =>
  query<AppVersion>('/api/app/getAppVersion', body, options)
