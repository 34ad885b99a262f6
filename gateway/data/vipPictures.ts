import { vipRightsTables } from '@/pages/my/vip/rights'
import { draw } from './drawing'

const motifs: [RegExp, string][] = [
  [/团队/, 'handshake'],
  [/返佣|补贴/, 'coin'],
  [/duv/, 'robot'],
  [/邀请码/, 'name-badge'],
  [/福利课|商学院/, 'graduation-cap'],
  [/导师/, 'teacher'],
  [/素材/, 'megaphone'],
]
const rights = Object.values(vipRightsTables).flatMap(({ tabs }) => tabs.flatMap((tab) => tab.rights))

/**
 * Returns the icon for a right in the rights centre, by the name of its picture. If different kinds of rights share a
 * picture, returns a gift box.
 */
export const motifOfRight = (icon: string): string => {
  const names = rights.filter((right) => right.icon === icon).map(({ name }) => name)
  return motifs.find(([part]) => names.length && names.every((name) => part.test(name)))?.[1] ?? 'wrapped-gift'
}

/** A title in light letters, for a dark background. */
export const vipTitle = (text: string): string =>
  draw({
    width: text.length * 40 + 20,
    height: 72,
    texts: [{ text, x: text.length * 20 + 10, y: 50, size: 38, color: '#f3cf9b', anchor: 'middle' }],
  })
