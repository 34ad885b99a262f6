import type { JumpAction } from '@/base/jumpAction'
import type { CustomPageModule } from '@/pages/home/customPage'
import type { PagePath } from '@/router/pageTable'
import { activities } from '../data/activities'
import { bannerPicture } from '../data/pictures'
import { family } from '../family'

const picture = (
  text: string,
  motif: string,
  height: number,
  jump: JumpAction,
  more: Partial<CustomPageModule> = {},
) => ({
  ...jump,
  ...more,
  moduleType: 0,
  imageUrl: bannerPicture(motif, text, height),
})
const page = (route: PagePath): JumpAction => ({ type: 0, data: { route } })
const link = (link_type: number, url: string, appOriginId?: string): JumpAction => ({
  type: 4,
  data: { link_type, url, appOriginId },
})
const venue = (code: string): JumpAction => {
  const { id, allianceType } = activities.find((each) => each.code === code)!
  return { type: 1, params: id, allianceType }
}
const both = { showShareActivity: 1, showEnterVenue: 1 }

/** The pages that operators have designed, by id. All other pages are empty. */
const customPages: Record<string, Omit<CustomPageModule, 'id'>[]> = {
  // Users can share this page, and it has a background colour of its own.
  1: [
    picture('品牌会场 大牌3折起', 'handbag', 620, page('/pages/platform/tb-pphh')),
    picture('超级红包 每天三次机会', 'red-envelope', 420, venue('TB_SUPER_RED'), both),
    picture('京东超市 次日达好物', 'shopping-bags', 420, venue('JD_SUPERMARKET'), both),
    picture('闲鱼好物 补贴领红包', 'recycling-symbol', 420, venue('XY_GOODS'), { showEnterVenue: 1 }),
    { moduleType: 1, backgroundColor: '#ffd9e4' },
  ],
  // This page takes its background colour from its last picture.
  2: [
    picture('外卖节 天天领券', 'takeout-box', 620, venue('MEITUAN_COUPON'), { showShareActivity: 1 }),
    picture(
      '多多会场 低价好货',
      'fire',
      420,
      { type: 1, data: { url: '/sample/shop/PDD/venue' } },
      { showEnterVenue: 1 },
    ),
    picture('点餐小程序 到店自取', 'hamburger', 420, link(4, 'pages/index/index', 'gh_lizhou_sample')),
    picture('怎样下单才有返利', 'light-bulb', 420, link(0, '/html/static-page/pages/rebate.html')),
    { moduleType: 1, shareButtonImageUrl: '/static/images/common/share_btn.png' },
  ],
  // Users can't share this page.
  3: [
    picture('周末去哪玩 门票立减', 'ferris-wheel', 620, page('/pages/life/fz')),
    picture('美团酒店 低至1折', 'hotel', 420, page('/pages/life/mt-hotel')),
  ],
}

export default family({
  'POST /api/mktPukBanner/getStoreCustomPageById': ({ body }) =>
    (customPages[body.id] ?? []).map((module, place): CustomPageModule => ({ ...module, id: `${body.id}-${place}` })),
})
