import type { JumpAction } from '@/base/jumpAction'
import { get, query } from './client'

export interface PopupAdConfig extends JumpAction {
  id: number | string
  imgUrl?: string
  /** 0: the home tab; 1: the my tab. */
  showPosition?: number
  /** 4: the app counts how often the popup shows per day. Otherwise the gateway does. */
  showAudienceType?: number
  showCount?: number
  weight?: number
  /** 0: from fixStartTime to fixEndTime; 1: daily from hour startTime to hour endTime. */
  timeMode?: number
  fixStartTime?: string | number
  fixEndTime?: string | number
  startTime?: number
  endTime?: number
  updateTime?: string | number
  /** 1: the user can choose not to see the popup again. */
  noRemind?: number | string
}

export const queryLocalAdConfig = () =>
  query<{ adConfigs?: PopupAdConfig[] }>('/api/ad/config/queryLocalAdConfig', undefined, { isQuiet: true })

/** Tells the gateway that a popup was shown. */
export const saveAdPop = (fields: { id: number | string }) => get('/api/ad/config/saveAdPop', fields, { isQuiet: true })
