import type { JumpAction } from '@/base/jumpAction'
import { get, query } from './client'

export interface PopupAdConfig extends JumpAction {
  id: number | string
  imgUrl?: string
  /** 0 the home tab, 1 the my tab. */
  showPosition?: number
  /** 4: the phone counts the shows of a day; else the gateway does. */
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
  /** 1: the user may choose not to see it again. */
  noRemind?: number | string
}

export const queryLocalAdConfig = () =>
  query<{ adConfigs?: PopupAdConfig[] }>('/api/ad/config/queryLocalAdConfig', undefined, { isQuiet: true })

/** Counts one show of a popup. */
export const saveAdPop = (fields: { id: number | string }) => get('/api/ad/config/saveAdPop', fields, { isQuiet: true })
