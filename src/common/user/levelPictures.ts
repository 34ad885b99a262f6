import { settings } from '@/base/settings'

const isLevel = (levelId: unknown): boolean => [1, 2, 3].includes(Number(levelId))

/** Returns a promoter level's picture for the corner of an avatar. Undefined for a user without a level. */
export const levelBadge = (levelId: unknown): string | undefined =>
  isLevel(levelId) ? `${settings.staticHost}/app/images/my/vip_${levelId}_new.png` : undefined

/** Returns the level's picture to show next to a name. */
export const levelIcon = (levelId: unknown): string | undefined =>
  isLevel(levelId) ? `${settings.staticHost}/app/images/my/vip-icon/level-${levelId}-new.png` : undefined
