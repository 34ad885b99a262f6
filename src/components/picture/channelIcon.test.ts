import { expect, it } from 'vitest'
import type { ChannelIcon } from '@/base/jumpAction'
import { badgeHeadStart } from './channelIcon'

it.each<[ChannelIcon, place: number, string]>([
  [{ id: 5, badgeText: '新' }, 0, '1.00'],
  [{ id: 'new' as unknown as number, badgeText: '大红包' }, 3, '3.00'],
])('for the icon %o at index %i, starts the animation %s seconds early', (icon, place, seconds) => {
  expect(badgeHeadStart(icon, place)).toBe(seconds)
})
