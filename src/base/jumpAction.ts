import type { AllianceType } from './platforms'

/** What a jump opens. The gateway sends some of these numbers as text, so compare them with `String(type)`. */
export const jumpTypes = {
  route: '0',
  activity: '1',
  customPage: '2',
  campaign: '3',
  link: '4',
  platformPage: '5',
} as const

/** What the `url` of a link is. A gateway path returns the address of a web page. */
export const linkTypes = { webPage: 0, platformLink: 1, gatewayPath: 2, activitySite: 3, miniProgram: 4 } as const

/** Where a banner, an icon, a popup or a message leads, as operators configure it. */
export interface JumpAction {
  /** One of `jumpTypes`. */
  type?: number | string
  data?: {
    route?: string
    marketingType?: number | string
    activityId?: number | string
    /** One of `linkTypes`. */
    link_type?: number
    url?: string
    appOriginId?: string
    /** On the my tab, "copy" shows the mentor's WeChat account instead of opening a page. */
    action?: string
  }
  /** The id of the activity or page to open, for the types `activity`, `customPage` and `platformPage`. */
  params?: string | number
  name?: string
  isOpenApp?: boolean | number | string
  allianceType?: AllianceType
  activityUrl?: string
  originId?: string
  isConvert?: boolean | number | string
}

/** An icon that operators configure: what it shows, and what a tap on it opens. */
export interface ChannelIcon extends JumpAction {
  id?: number
  /** A URL, or the path of a picture that is part of the app. */
  imageUrl?: string
  /** 0 if the badge is a picture, 1 if it is a text. */
  badgeType?: number | string
  badgeUrl?: string
  badgeText?: string
  badgeBgColor?: string
  /** 1 if a tap opens a box with the icons of `popWinList`. */
  popWinEnable?: number | string
  popWinBackground?: string
  popWinTitle?: string
  popWinList?: ChannelIcon[]
}
