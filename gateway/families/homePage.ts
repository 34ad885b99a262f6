import { paths } from '@/common/service/paths'
import { homePopups } from '../data/banners'
import { searchGoods } from '../data/goods'
import { superior } from '../data/users'
import { family, forUser, paged, post } from '../family'

export default family({
  'POST /api/homePage/getShearPlateConfig': () => ({
    shearPlateNumMin: 6,
    shearPlateNumMax: 2000,
    shearPlateKeywords: ['验证码', '身份证'],
  }),
  'POST /api/homePage/getAppCheckConfig': ({ state }) => ({
    myFlag: false,
    orderFlag: false,
    notifyFlag: false,
    ...state.emergencyFlags,
  }),
  'GET /api/homePage/getMentorWeChat': forUser(({ state }) =>
    state.showBindInviteCode ? null : { mentorWeChat: superior.wechatId },
  ),

  'POST /api/ad/config/queryLocalAdConfig': ({ state: { popups } }) => ({
    adConfigs: popups === true ? homePopups() : popups || [],
  }),
  'GET /api/ad/config/saveAdPop': () => null,

  'POST /api/selfpurchaseIntention/getItems': forUser(() => ({
    items: searchGoods({})
      .slice(0, 7)
      .map(({ image, currentPrice, ...item }) => ({
        itemId: item.originGoodsId,
        goodsInfo: { ...item, pictUrl: image, price: currentPrice },
      })),
  })),

  [post(paths.fetchNewUserZeroPriceGoods)]: ({ body }) => {
    const cheap = searchGoods({
      platform: body.queryParams?.allianceType,
      filter: ({ currentPrice }) => currentPrice < 40,
    })
    return paged(
      cheap.slice(0, 40).map(({ currentPrice, couponAmount, ...item }) => ({
        ...item,
        currentPrice,
        couponConditionPrice: couponAmount,
        subsidyMoney: currentPrice,
        price: 0,
      })),
      body,
    )
  },
  // "新人" represents any keyword that belongs to an activity for new users.
  'POST /api/homePage/checkFirstOrderZeroMoneyReceivable': ({ body }) => ({
    receivable: body.keyword.includes('新人'),
    activityId: 7,
  }),
  'POST /api/homePage/getNewPeopleZeroMoney': forUser(() => null),
  [post(paths.checkNewUserSubsidy)]: forUser(({ state }) => !state.subsidyIsUsed),
})
