import { changeProfile } from '../data/users'
import { fail, family, forUser } from '../family'

export default family({
  'GET /api/user/getCustomInviteCodeText': forUser(
    () =>
      '<p>1. 自定义邀请码为<b>3-8位汉字</b>，或5-10位数字、大写字母、汉字的组合。</p><p>2. 设置后，原邀请码仍然有效。</p><p>3. 请勿使用违反法律法规的内容。</p>',
  ),
  'POST /api/user/updateCustomInviteCode': forUser(({ body: { customInviteCode } }) => {
    if (customInviteCode === 'LIZHOU') fail(1003, '邀请码已被使用', '这个邀请码已被使用，请换一个')
    changeProfile({ customInviteCode })
  }),
})
