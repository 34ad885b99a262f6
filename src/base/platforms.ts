import { settings } from './settings'

export interface PlatformBrand {
  /** The path of a picture. */
  logo: string
  name: string
}

// The tabs of gift-money campaigns show the platforms in this order.
const byCode = {
  TAOBAO: { logo: '/static/images/common/logo_tb.png', name: '淘宝' },
  TIANMAO: { logo: '/static/images/common/logo_tm.png', name: '天猫' },
  TB_LIVE: { logo: '/static/images/common/logo_tbzb.png', name: '淘宝直播' },
  JD: { logo: '/static/images/common/logo_jd.png', name: '京东' },
  PDD: { logo: '/static/images/common/logo_pdd.png', name: '拼多多' },
  DOUYIN: { logo: '/static/images/common/logo_dy.png', name: '抖音' },
  VIP: { logo: '/static/images/common/logo_wph.png', name: '唯品会' },
  KUAISHOU: { logo: '/static/images/common/logo_ks.png', name: '快手' },
  KAOLA: { logo: '/static/images/common/logo_kl.png', name: '考拉' },
  SUNING: { logo: '/static/images/common/logo_sn.png', name: '苏宁' },
  ELEME: { logo: '/static/images/common/logo_elm.png', name: '淘宝闪购' },
  MEITUAN: { logo: '/static/images/common/logo_mt.png', name: '美团' },
  DUOMAI: { logo: '/static/images/common/logo_dm.png', name: '多麦联盟' },
  DIDI: { logo: '/static/images/common/logo_dd.png', name: '滴滴' },
  FEIZHU: { logo: '/static/images/common/logo_fz.png', name: '飞猪' },
  TXYX: { logo: '/static/images/common/logo_zmrs.png', name: '中免日上' },
  XY: { logo: '/static/images/common/logo_xy.png', name: '闲鱼' },
} satisfies Record<string, PlatformBrand>

/** The platform codes used by goods, activities and most requests. */
export type AllianceType = keyof typeof byCode

/** The gateway also sends codes that aren't listed here. For those, show the code itself or nothing. */
export const platformInfo: Readonly<Record<string, PlatformBrand | undefined>> = byCode

const byIndex = {
  0: { logo: '/static/images/common/logo_tb.png', name: '淘宝' },
  1: { logo: '/static/images/common/logo_jd.png', name: '京东' },
  2: { logo: '/static/images/common/logo_pdd.png', name: '拼多多' },
  3: { logo: '/static/images/common/logo_wph.png', name: '唯品会' },
  4: { logo: '/static/images/common/logo_dy.png', name: '抖音' },
  5: { logo: '/static/images/common/logo_ks.png', name: '快手' },
  6: { logo: '/static/images/common/logo_mt.png', name: '美团' },
  7: { logo: '/static/images/common/logo_dd.png', name: '滴滴' },
  8: { logo: '/static/images/common/logo_dc.png', name: '点餐' },
  9: { logo: '/static/images/common/logo_elm.png', name: '淘宝闪购' },
  10: { logo: '/static/images/common/logo_fz.png', name: '飞猪' },
  11: { logo: '/static/images/common/logo_dyp.png', name: '电影票' },
  12: { logo: '/static/images/common/logo_ysyy.png', name: '影视音乐' },
  13: { logo: '/static/images/common/logo_sn.png', name: '苏宁' },
  14: { logo: '/static/images/common/logo_dm.png', name: '多麦' },
  15: { logo: '/static/images/common/logo_kl.png', name: '考拉' },
  16: { logo: '/static/images/common/logo_zmrs.png', name: '中免日上' },
  17: { logo: '/static/images/common/logo_xy.png', name: '闲鱼' },
  18: { logo: '/static/images/common/logo_tbzb.png', name: '淘宝直播' },
  19: { logo: '/static/images/common/logo_tc.png', name: '同程旅行' },
  20: { logo: settings.dineAndDashLogo, name: '霸王餐' },
} satisfies Record<number, PlatformBrand>

/** The platform numbers in the records of orders and income. Rankings have their own. */
export type PlatformType = keyof typeof byIndex

export const platformInfoByIndex: Readonly<Record<number, PlatformBrand | undefined>> = byIndex
