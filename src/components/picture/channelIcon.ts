import type { ChannelIcon } from '@/base/jumpAction'

/** By how many seconds the animation of a text badge starts early, so that neighbouring badges don't pop up at the same time. */
export const badgeHeadStart = ({ id, badgeText }: ChannelIcon, place: number): string =>
  (0.5 * ((7 * (typeof id === 'number' ? id : place) + 3 * (badgeText?.length ?? 0)) % 12)).toFixed(2)
