import type { JumpAction } from '@/base/jumpAction'

/** An icon that operators set up: what it shows, and where it leads. */
export interface ChannelIcon extends JumpAction {
  id?: number
  /** An address, or a picture of the app. */
  imageUrl?: string
  /** 0 a picture, 1 a text. */
  badgeType?: number | string
  badgeUrl?: string
  badgeText?: string
  badgeBgColor?: string
  /** On: it opens a box of further icons. */
  popWinEnable?: number | string
  popWinBackground?: string
  popWinTitle?: string
  popWinList?: ChannelIcon[]
}

/** How many seconds a text badge is ahead of its animation, so that neighbours don't pop up together. */
export const badgeHeadStart = ({ id, badgeText }: ChannelIcon, place: number): string =>
  (0.5 * ((7 * (typeof id === 'number' ? id : place) + 3 * (badgeText?.length ?? 0)) % 12)).toFixed(2)
