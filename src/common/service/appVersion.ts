import { post } from './client'

export interface AppVersionRequest {
  packageName: string
  version: string
  /** "0" is Android. */
  appOsType: '0' | '1'
}

export interface AppVersion {
  /** 1: a full update exists. */
  isForceUpdate?: number
  /** 1: a hot update exists. */
  isHotFix?: number
  /** 1: the user can't put it off. */
  isForce?: number
  content?: string
  url?: string
}

export const queryAppVersion = (body: AppVersionRequest) => post<AppVersion>('/api/app/getAppVersion', body)
