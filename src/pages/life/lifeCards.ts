import type { AllianceType } from '@/base/platforms'
import { settings } from '@/base/settings'

/** An activity that is defined in the app, so that it needs no request. */
export interface LifeCard {
  title: string
  description: string
  /** Converted into the user's own link: this address on some platforms, `originId` on the others. */
  activityUrl?: string
  originId?: string
  allianceType: AllianceType
  coverImage: string
  platformType: 'jdwm' | 'dyms' | 'fzlx'
  bgColor?: string
  recommendList?: LifeCard[]
}

const picture = (name: string) => `${settings.staticHost}/app/images/life/${name}.png`

export const jdTakeoutCard: LifeCard = {
  title: '京东外卖',
  description: '百亿补贴券，领最高20元',
  activityUrl: settings.jdTakeoutUrl,
  allianceType: 'JD',
  coverImage: picture('jd_takeout_banner'),
  platformType: 'jdwm',
  bgColor: '#FF1323',
  recommendList: ['限时补贴15%', '京东外卖百亿补贴', '最高立减10元', '每晚8点抢餐补'].map((title, index) => ({
    title,
    description: '',
    activityUrl: settings.jdTakeoutActivityUrls[index],
    allianceType: 'JD',
    coverImage: picture(`jd_activity_${index + 1}`),
    platformType: 'jdwm',
  })),
}

export const douyinMallCard: LifeCard = {
  title: '抖音电商',
  description: '爆品低价秒杀，每日更新',
  originId: '7208154716478636345',
  allianceType: 'DOUYIN',
  platformType: 'dyms',
  coverImage: picture('dy_ms_banner'),
  bgColor: '#FF084E',
}

/** Its `recommendList` comes from the gateway, from the activity with the code "FEIZHU_TRAVEL". */
export const feizhuTravelCard: LifeCard = {
  title: '飞猪旅行',
  description: '机票酒店门票天天享优惠',
  originId: '20150318020013212',
  allianceType: 'TAOBAO',
  platformType: 'fzlx',
  coverImage: picture('fz_banner'),
  bgColor: '#fde1d0',
}
