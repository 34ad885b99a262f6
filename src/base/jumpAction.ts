import type { AllianceType } from './platforms'

/** Where a banner, an icon, a popup or a message leads, as operators configure it. */
export interface JumpAction {
  /** 0: route, 1: alliance activity, 2: custom page, 3: marketing activity, 4: link, 5: platform custom page. May be numeric text. */
  type?: number | string
  data?: {
    route?: string
    marketingType?: number | string
    activityId?: number | string
    /** 0: web page, 1: platform link, 2: gateway path that returns a web page's URL, 3: activity site, 4: WeChat mini program. */
    link_type?: number
    url?: string
    appOriginId?: string
    /** On the my tab, "copy" shows the mentor's WeChat account instead of opening a page. */
    action?: string
  }
  /** For the types 1, 2 and 5: the id of the activity or page to open. */
  params?: string | number
  name?: string
  isOpenApp?: boolean | number | string
  allianceType?: AllianceType
  activityUrl?: string
  originId?: string
  isConvert?: boolean | number | string
}
