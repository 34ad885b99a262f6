import type { ActivityCard } from './activityCards'

/** Only a card's title tells for which brand its coupons are. */
const rideBrandTable = {
  DIDI: { logo: '/static/images/life/dd_logo.png', name: '滴滴打车' },
  DIDI_DAIJIA: { logo: '/static/images/life/dd_logo.png', name: '滴滴代驾' },
  HUAXIAOZHU: { logo: '/static/images/life/hxz_logo.png', name: '花小猪打车' },
}

export function withRideBrand(card: ActivityCard): ActivityCard {
  const { DIDI, DIDI_DAIJIA, HUAXIAOZHU } = rideBrandTable
  const brand = [DIDI, DIDI_DAIJIA].find(({ name }) => card.title?.includes(name))
  return { ...card, ...(brand ?? HUAXIAOZHU) }
}
