import { query } from './client'

/** The app only looks at clipboard texts whose length is within these limits and that contain none of the keywords. */
export interface ClipboardRules {
  shearPlateNumMin?: number
  shearPlateNumMax?: number
  shearPlateKeywords?: string[]
}

export const getShearPlateConfig = () =>
  query<ClipboardRules>('/api/homePage/getShearPlateConfig', undefined, { isQuiet: true })

export interface AppCheckFlags {
  myFlag?: boolean
  orderFlag?: boolean
  notifyFlag?: boolean
}

export const getAppCheckConfig = () =>
  query<AppCheckFlags>('/api/homePage/getAppCheckConfig', undefined, { isQuiet: true })
