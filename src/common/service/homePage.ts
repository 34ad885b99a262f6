import { query } from './client'

/** Which texts on the clipboard are worth a look: of such a length, and with none of the keywords. */
export interface ClipboardRules {
  shearPlateNumMin?: number
  shearPlateNumMax?: number
  shearPlateKeywords?: string[]
}

export const getShearPlateConfig = () => query<ClipboardRules>('/api/homePage/getShearPlateConfig', undefined, { isQuiet: true })

export interface AppCheckFlags {
  myFlag?: boolean
  orderFlag?: boolean
  notifyFlag?: boolean
}

export const getAppCheckConfig = () => query<AppCheckFlags>('/api/homePage/getAppCheckConfig', undefined, { isQuiet: true })
