interface Right {
  icon: string
  name: string
  description: string
}
interface RightsTable {
  titlePicture: string
  barPicture: string
  tabs: { name: string; rights: Right[] }[]
  /** The next level. Undefined for the highest one. */
  next?: {
    level: string
    /** The name for the fans who count towards the next level. */
    fans: string
  }
}

const right = (icon: string, name: string, description: string): Right => ({ icon, name, description })

/** The key of each level in `vipRightsTables`, by `levelId`. */
export const vipLevelKeys = { 1: 'zs', 2: 'tz', 3: 'yys' } as const
export type VipLevelKey = (typeof vipLevelKeys)[keyof typeof vipLevelKeys]

export const vipRightsTables: Record<VipLevelKey, RightsTable> = {
  zs: {
    titlePicture: 'zs_title.png',
    barPicture: 'zs_navbar_title.png',
    next: { level: 'V2会员', fans: '有效直邀粉丝' },
    tabs: [
      {
        name: '当前权益',
        rights: [
          right('zs_icon_1', '购物返佣', '自购/分享返佣100%'),
          right('zs_icon_2', 'duv', '机器人自动发单'),
          right('zs_icon_3', 'V1会员福利', '新人0元购'),
          right('zs_icon_4', '新人福利课', '快速入门学习'),
          right('zs_icon_5', '专属导师', '带你提升收益'),
          right('zs_icon_6', '栗舟商学院', '进阶引流教学'),
          right('zs_icon_7', '官方素材群', '获取一手优惠信息'),
        ],
      },
      {
        name: '晋升权益',
        rights: [
          right('zs_icon_8', 'V2会员补贴', '自购/分享返佣提升至(100+5)%'),
          right('zs_icon_9', '团队补贴', '下级佣金分成5%'),
          right('zs_icon_10', 'duv', '机器人自动发单'),
          right('zs_icon_11', '定制邀请码', '推广更加简单'),
        ],
      },
    ],
  },
  tz: {
    titlePicture: 'tz_title.png',
    barPicture: 'tz_navbar_title.png',
    next: { level: 'V3会员', fans: '有效直属V2会员' },
    tabs: [
      {
        name: '当前权益',
        rights: [
          right('tz_icon_1', 'V2会员补贴', '自购/分享返佣提升(100+5)%'),
          right('tz_icon_2', '团队补贴', '团队佣金分成5%'),
          right('tz_icon_3', 'duv', '机器人自动发单'),
          right('tz_icon_4', '定制邀请码', '推广更加简单'),
        ],
      },
      {
        name: '晋升权益',
        rights: [
          right('tz_icon_1', 'V3会员补贴', '自购/分享返佣提升至(100+9)%'),
          right('tz_icon_2', '团队补贴', '团队佣金提升9%'),
          right('tz_icon_3', 'duv', '机器人自动发单'),
          right('tz_icon_4', '定制邀请码', '自定义专属码'),
          right('tz_icon_4', '团队管理补贴', '培养团队发展可享官方额外补贴'),
          right('tz_icon_4', '栗舟商学院', '进阶引流教学'),
        ],
      },
    ],
  },
  yys: {
    titlePicture: 'tz_title.png',
    barPicture: 'tz_navbar_title.png',
    tabs: [
      {
        name: '当前权益',
        rights: [
          right('tz_icon_1', 'V3会员补贴', '自购/分享返佣提升(100+9)%'),
          right('tz_icon_2', '团队补贴', '团队佣金分成9%'),
          right('tz_icon_3', 'duv', '机器人自动发单'),
          right('tz_icon_4', '定制邀请码', '自定义专属码'),
          right('tz_icon_4', '团队管理补贴', '培养团队发展可享官方额外补贴'),
          right('tz_icon_4', '栗舟商学院', '进阶引流教学'),
        ],
      },
    ],
  },
}
