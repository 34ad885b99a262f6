import type { JumpAction } from '@/base/jumpAction'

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

/** By how many seconds the animation of a text badge starts early, so that neighbouring badges don't pop up at the same time. */
export const badgeHeadStart = ({ id, badgeText }: ChannelIcon, place: number): string =>
  (0.5 * ((7 * (typeof id === 'number' ? id : place) + 3 * (badgeText?.length ?? 0)) % 12)).toFixed(2)
