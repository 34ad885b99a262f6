import type { UserInfo } from '@/common/service/login'
import { remember, type SampleState } from '../state'
import { chance } from './chance'
import { avatarPicture } from './pictures'
import { ago } from './time'

export interface SampleUser extends UserInfo {
  userId: string
  mobile: string
  nickname: string
  inviteCode: string
}

/** The user who signs in, whatever phone number and code they enter. */
const profile: SampleUser = {
  userId: '800001',
  mobile: '13800138000',
  nickname: '栗子同学',
  avatar: avatarPicture('800001'),
  registerTime: '2023-03-18 10:20:30',
  levelId: 2,
  levelName: 'V2',
  inviteCode: 'LZ8001',
  customInviteCode: '',
  wechatId: 'lizi_tongxue',
  wechatImage: '/sample/qrcode/wechat-lizi.svg',
  wechatNickName: '栗子',
  jdCouponLinkMode: 0,
  globalMessageBlock: 0,
  personalizeGoodsRecommend: 1,
  orderPrivacy: 0,
}

/** The person who invited the user. */
export const superior = {
  userId: '700001',
  nickname: '板栗姐姐',
  avatar: avatarPicture('700001'),
  inviteCode: 'LZ7001',
  mobile: '13900139000',
  wechatId: 'banli_jiejie',
  wechatImage: '/sample/qrcode/wechat-banli.svg',
}

const surnames = ['小', '阿', '大', '老', '']
const names = [
  '橙子',
  '木木',
  '星星',
  '团子',
  '米粒',
  '麦冬',
  '石榴',
  '青柠',
  '芋头',
  '可可',
  '月亮',
  '糖糖',
  '豆包',
  '南瓜',
  '山楂',
  '泡芙',
]

const members = Array.from({ length: 64 }, (_, place) => {
  const { pick, whole, in100 } = chance(`fan${place}`)
  const userId = String(810001 + place)
  return {
    userId,
    nickname: pick(surnames) + pick(names),
    avatar: avatarPicture(userId),
    mobile: `13${whole(100000000, 999999999)}`,
    levelId: in100(75) ? 1 : in100(80) ? 2 : 3,
    isEffective: Number(in100(70)),
    isActive: Number(in100(40)),
    isNewBuyer: Number(place < 12 && in100(50)),
    /** 1: invited by the user, 2: invited by a member of the team. */
    depth: in100(65) ? 1 : 2,
    inviteCode: `LZ${userId.slice(2)}`,
    createTime: ago({ days: Math.floor(place ** 1.5 / 2), hours: whole(0, 5) }),
  }
})
const invited = members.filter(({ depth }) => depth === 1)

/**
 * The user's team, newest member first. `inviterId` is the member who invited them. It is undefined if the user did.
 */
export const team = members.map((member) => ({
  ...member,
  inviterId: member.depth === 2 ? chance(member.userId).pick(invited).userId : undefined,
}))

/** What the user has changed in their profile since the start. */
const changes = () => remember<Partial<SampleUser>>('profile', () => ({}))
export const changeProfile = (fields: Partial<SampleUser>) => Object.assign(changes(), fields)

const tokenPrefix = 'sample-token-'
const revoked = () => remember('revokedTokens', () => new Set<string>())
export const newToken = () => `${tokenPrefix}${remember('logins', () => ({ count: 0 })).count++}-${Date.now()}`
export const revokeToken = (token: string) => revoked().add(token)

/** Tokens stay valid when the sample restarts. */
export const userOfToken = (token: string, state: SampleState): SampleUser | undefined => {
  if (!token.startsWith(tokenPrefix) || revoked().has(token)) return
  const authorised = (platform: string) => Number(!state.refusedPlatforms.includes(platform))
  return {
    ...profile,
    taobaoAuth: authorised('TAOBAO'),
    pddAuth: authorised('PDD'),
    jdAuth: authorised('JD'),
    vip: authorised('VIP'),
    ...changes(),
    ...state.user,
  }
}
