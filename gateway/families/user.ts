import { paths } from '@/common/service/paths'
import { identityProof } from '../data/identity'
import { changeProfile, newToken, revokeToken, type SampleUser, superior, team, userOfToken } from '../data/users'
import { type Fields, fail, family, forUser, post, type SampleRequest } from '../family'
import { remember } from '../state'

/** Returns the next step of the login, and ends `tokenExpired`. */
const signedIn = ({ state }: SampleRequest, accessToken = newToken()) => {
  state.tokenExpired = false
  return {
    accessToken,
    needMobile: state.needMobile,
    showBindInviteCode: !state.needMobile && state.showBindInviteCode,
    skipBindInviteCode: state.showBindInviteCode,
  }
}

/** During the login the body contains the token, because the app hasn't stored it yet. */
const checkStep = ({ body, state, isSignedIn }: SampleRequest) => {
  if (!isSignedIn && !userOfToken(String(body.accessToken ?? ''), state)) fail(2005, '登录已过期，请重新登录')
}

const inviters = [superior, ...team]
/** Finds an inviter by their code, among the user's own inviter and the team. The sample knows nobody else. */
const inviterOf = ({ inviteCode }: Fields) =>
  inviters.find((user) => user.inviteCode === String(inviteCode).toUpperCase())

/** Returns the user's own inviter, or the inviter of a team member. */
const superiorOf = (
  userId: string,
  user: SampleUser,
): Pick<SampleUser, 'avatar' | 'nickname' | 'inviteCode' | 'wechatId'> => {
  const fan = team.find((member) => member.userId === userId)
  if (!fan) return superior
  return team.find((member) => member.userId === fan.inviterId) ?? user
}

const security = ({ user, state }: SampleRequest) => ({
  wechatBind: 1,
  mobile: user.mobile,
  ...identityProof(state),
  wechatNickname: user.wechatNickName,
  wechatId: user.wechatId,
  avatar: user.avatar,
})

/** Stores an uploaded file. The returned address serves it. */
const keepUpload = async (file: unknown, kind: 'image' | 'video'): Promise<string> => {
  if (!(file instanceof Blob)) return fail(400, '没有收到文件')
  const uploads = remember('uploads', () => new Map<string, { type: string; content: ArrayBuffer }>())
  const id = String(uploads.size + 1)
  const usualType = kind === 'image' ? 'image/jpeg' : 'video/mp4'
  const type = file.type.startsWith(`${kind}/`) ? file.type : usualType
  uploads.set(id, { type, content: await file.arrayBuffer() })
  return `/sample/upload/${id}`
}

export default family({
  'POST /api/user/login': (request) => {
    if (!request.body.mobile) fail(1001, '请输入手机号')
    return { ...signedIn(request), needMobile: false, showBindInviteCode: request.state.showBindInviteCode }
  },
  'POST /api/userUnionLogin/login': (request) => signedIn(request),
  'POST /api/userUnionLogin/bindMobile': (request) => {
    checkStep(request)
    request.state.needMobile = false
    return signedIn(request, request.body.accessToken)
  },
  'POST /api/user/fillInviteCode': (request) => {
    checkStep(request)
    if (!inviterOf(request.body)) fail(1002, '邀请码不存在', '没有找到这个邀请码，请核对后再试')
    request.state.showBindInviteCode = false
  },
  'POST /api/user/skipInviteCode': (request) => {
    checkStep(request)
    request.state.showBindInviteCode = false
  },
  'POST /api/user/logout': ({ headers }) => {
    revokeToken(headers.get('accessToken') ?? '')
  },

  'GET /api/user/getBaseInfo': ({ user }) => user,
  [post(paths.updateUserInfo)]: forUser(({ body }) => {
    changeProfile(body)
  }),
  [post(paths.bindWechat)]: ({ user }) => {
    changeProfile({ wechatNickName: user.nickname })
  },
  [post(paths.getAccountSecurityInfo)]: security,
  [post(paths.getWithdrawConfig)]: forUser(({ state }) => ({
    withdrawIdentityAuthEnable: 0,
    withdrawBodyChangeValidityPeriod: 6,
    withdrawIdentityAuthRuleDesc: '提现前请先完成身份认证。\n认证通过后六个月内可以修改一次。',
    withdrawSupplementDesc:
      '提现说明：\n1. 每月22日结算上月确认收货的收益，随后即可提现。\n2. 到账时间以<b>支付宝</b>通知为准。',
    ...state.withdrawConfig,
  })),

  'POST /api/user/getSuperiorContact': forUser(() => ({
    wechatId: superior.wechatId,
    wechatImage: superior.wechatImage,
  })),
  [post(paths.getSuperiorInfo)]: ({ user, body, state }) => {
    if (body.userId === user.userId && state.showBindInviteCode) return {}
    const { avatar, nickname, inviteCode, wechatId } = superiorOf(String(body.userId), user)
    return { avatar, nickname, inviteCode, wechat: wechatId }
  },
  [post(paths.getInviterByCode)]: ({ body }) => {
    const { avatar, nickname } = inviterOf(body) ?? fail(1002, '邀请码不存在')
    return { avatar, nickname }
  },

  [post(paths.getUpgradeRules)]: ({ user: { levelId = 1 } }) =>
    levelId > 2
      ? []
      : [
          { type: 0, currentNumber: 12, effectiveNumber: 20 },
          { type: 1, currentNumber: 680, effectiveNumber: 1000, estimatedCommissionYuan: 320, estimatedIncome: 450 },
        ].map((condition) => ({ levelId, cmUpgradeRuleSubDTOList: [condition] })),
  [post(paths.applyUpgrade)]: forUser(() => ({ type: 0 })),

  'POST /api/user/userAvatarUpload': forUser(async ({ body }) => {
    changeProfile({ avatar: await keepUpload(body.file, 'image') })
  }),
  'POST /api/user/imageUpload': async ({ body }) => ({ imageUrl: await keepUpload(body.file, 'image') }),
  'POST /api/user/videoUpload': async ({ body }) => ({ videoUrl: await keepUpload(body.file, 'video') }),
})
