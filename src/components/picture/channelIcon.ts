import type { ChannelIcon } from '@/base/jumpAction'

/**
 * By how many seconds the animation of a text badge starts early, so that neighbouring badges don't
 * pop up at the same time.
 */
export function badgeHeadStart({ id, badgeText }: ChannelIcon, place: number): string {
  const number = typeof id === 'number' ? id : place
  // The animation takes six seconds, which are twelve steps of half a second.
  const step = (7 * number + 3 * (badgeText?.length ?? 0)) % 12
  return (step / 2).toFixed(2)
}
