import type { AllianceType } from '@/base/platforms'
import type { AllianceActivity, LifePageConfig } from '@/common/service/allianceActivity'
import { bannerPicture } from './pictures'
import { ago, ahead } from './time'

/** Code | platform | title | description | icon | colour. An activity's id is the number of its line, starting at 1. */
const table = `
  MEITUAN_COUPON | MEITUAN | 美团外卖红包 | 天天可领，最高66元 | takeout-box | #ffc300
  MEITUAN_GROUP_BUY | MEITUAN | 美团团购 | 到店吃喝玩乐低至5折 | steaming-bowl | #ffd34d
  MEITUAN_SUPERMARKET | MEITUAN | 美团超市 | 30分钟送到家 | shopping-cart | #ffe08a
  MEITUAN_HOTEL | MEITUAN | 美团酒店 | 精选酒店低至1折 | hotel | #ffe3ad
  ELEME_COUPON | ELEME | 淘宝闪购红包 | 每日外卖大额券 | bubble-tea | #00a6ff
  ELEME_FRUIT | ELEME | 水果生鲜专场 | 满39减15 | red-apple | #43c66b
  FEIZHU_TRAVEL | FEIZHU | 飞猪旅行 | 机票酒店门票天天优惠 | airplane | #ffb64d
  FEIZHU_TICKET | FEIZHU | 景点门票 | 周末去哪玩 | ticket | #ff9f5a
  DIDI_COUPON | DIDI | 打车优惠券 | 新用户立减 | taxi | #ff7d41
  TB_SUPER_RED | TAOBAO | 超级红包 | 每天三次机会 | red-envelope | #ff3b40
  TB_SUPERMARKET | TAOBAO | 天猫超市 | 囤货满减 | package | #36c98e
  JD_SUPERMARKET | JD | 京东超市 | 次日达好物 | shopping-bags | #ff1323
  JD_BILLION | JD | 京东百亿补贴 | 大牌好价 | money-bag | #ff5060
  PDD_BILLION | PDD | 百亿补贴 | 正品险护航 | fire | #f0353f
  VIP_SALE | VIP | 唯品大牌特卖 | 3折起 | handbag | #f10180
  DOUYIN_MALL | DOUYIN | 抖音商城秒杀 | 每日更新 | alarm-clock | #2b2b3a
  XY_GOODS | XY | 闲鱼好物 | 官方补贴领红包 | recycling-symbol | #ffe60f
  XY_RECYCLE | XY | 旧手机回收 | 高价免费上门 | mobile-phone | #ffe97a
  TXYX_SALE | TXYX | 中免日上会员购 | 免税正品3折起 | lipstick | #ffd8a0
  SUNING_HOME | SUNING | 苏宁家电节 | 以旧换新再减 | television | #ffb000
  DIDI_RIDE | DIDI | 滴滴打车立减券 | 快车专车都能用 | oncoming-taxi | #ff9a62
  DIDI_DRIVER | DIDI | 滴滴代驾优惠券 | 喝酒不开车 | automobile | #ff8a4c
  HUAXIAOZHU | DIDI | 花小猪特价券 | 一口价出行 | pig-face | #ff9ac4`

/** The `originId` of the only activity that people outside the app open with a command text. */
const opensByCommand = '13407'
const byUrl: AllianceType[] = ['JD', 'PDD', 'VIP', 'SUNING', 'TXYX']

export const activities = table
  .trim()
  .split('\n')
  .map((line, place): AllianceActivity & { id: number; code: string; allianceType: AllianceType } => {
    const [code = '', platform = '', title = '', description = '', icon = '', bgColor = ''] = line
      .split('|')
      .map((cell) => cell.trim())
    const allianceType = platform as AllianceType
    return {
      id: place + 1,
      code,
      allianceType,
      title,
      description,
      bgColor,
      colorCode: bgColor,
      coverImage: bannerPicture(icon, `${title} ${description}`),
      posterUrl: bannerPicture(icon, `${title} ${description}`, 1200),
      ...(byUrl.includes(allianceType)
        ? { activityUrl: `/sample/shop/${platform}/venue${place}` }
        : { originId: code === 'ELEME_COUPON' ? opensByCommand : `2015031802001${place}` }),
      activityStartTime: ago({ days: 10 }),
      activityEndTime: ahead({ days: 30 }),
    }
  })

/** Returns the activity, together with the platform's other activities. */
export const activityById = (id: unknown): AllianceActivity | null => {
  const activity = activities.find((each) => String(each.id) === String(id))
  if (!activity) return null
  const others = activities.filter((each) => each !== activity && each.allianceType === activity.allianceType)
  return {
    ...activity,
    recommendList: others,
    originIdList: others.slice(0, 2).map(({ coverImage, originId }) => ({ imgUrl: coverImage, originId })),
  }
}

const codesOfPages: Record<string, string[]> = {
  '/pages/life/mt-takeout': ['MEITUAN_COUPON'],
  '/pages/life/mt-hotel': ['MEITUAN_HOTEL'],
  '/pages/life/elm': ['ELEME_COUPON', 'ELEME_FRUIT'],
  '/pages/life/fz': ['FEIZHU_TRAVEL'],
  '/pages/life/travel': ['DIDI_COUPON', 'DIDI_DRIVER'],
}
export const lifePage = (route: string): LifePageConfig[] =>
  (codesOfPages[route] ?? []).map((code) => {
    const { id, title, coverImage: image, bgColor: color } = activities.find((each) => each.code === code)!
    return { id, title, image, color, bg: color, iconImage: bannerPicture('red-envelope', '红包天天领', 220) }
  })
