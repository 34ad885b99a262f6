import { paths } from '@/common/service/paths'
import { searchGoods } from '../data/goods'
import { bannerPicture } from '../data/pictures'
import { ago } from '../data/time'
import { family, forUser, paged, post } from '../family'
import { remember } from '../state'

const popup = {
  id: 9001,
  imgUrl: bannerPicture('red-envelope', '大促红包 每天领一次', 1300),
  showPosition: 0,
  showAudienceType: 4,
  showCount: 1,
  weight: 10,
  timeMode: 1,
  startTime: 0,
  endTime: 24,
  updateTime: ago({ days: 1 }),
  noRemind: 1,
  type: 0,
  data: { route: '/pages/platform/tb-qdhb' },
}
const superSubsidy = () => remember('superSubsidy', () => ({ isRegistered: false }))

export default family({
  'POST /api/homePage/getShearPlateConfig': () => ({
    shearPlateNumMin: 6,
    shearPlateNumMax: 2000,
    shearPlateKeywords: ['验证码', '身份证'],
  }),
  'POST /api/homePage/getAppCheckConfig': () => ({ myFlag: false, orderFlag: false, notifyFlag: false }),

  'POST /api/ad/config/queryLocalAdConfig': ({ state }) => ({ adConfigs: state.popups ? [popup] : [] }),
  'GET /api/ad/config/saveAdPop': () => null,

  [post(paths.fetchNewUserZeroPriceGoods)]: ({ body }) => {
    const cheap = searchGoods({ platform: body.queryParams?.allianceType, filter: ({ currentPrice }) => currentPrice < 40 })
    return paged(
      cheap.slice(0, 40).map((item) => ({ ...item, subsidyAmount: item.currentPrice, cashbackAmount: item.currentPrice })),
      body,
    )
  },
  [post(paths.checkNewUserSubsidy)]: forUser(() => true),
  [post(paths.registerAllSuperSubsidy)]: forUser(() => {
    const registerCount = superSubsidy().isRegistered ? 0 : 12
    superSubsidy().isRegistered = true
    return { registerCount }
  }),
})
