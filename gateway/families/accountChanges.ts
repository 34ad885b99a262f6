import { changeProfile, revokeToken } from '../data/users'
import { type Fields, fail, family, forUser } from '../family'

/** Accepts every code except 000000, which shows what happens after a wrong code. */
const checkCode = ({ smsCode, captchaVerifyParam }: Fields) => {
  if (!smsCode || smsCode === '000000') fail(1004, '验证码错误')
  if (captchaVerifyParam === '') fail(1003, '请先获取验证码')
}

export default family({
  'POST /api/sms/verifySmsCode': forUser(({ body }) => checkCode(body)),
  'POST /api/user/updateMobile': forUser(({ body }) => {
    checkCode(body)
    changeProfile({ mobile: body.mobile })
  }),
  'POST /api/userPay/updatePayPassword': forUser(({ body }) => {
    checkCode(body)
    if (!/^\d{6}$/.test(body.payPassword)) fail(1001, '支付密码需是6位数字')
  }),
  'POST /api/user/delReason': forUser(() => null),
  'POST /api/user/delAccount': forUser(({ body, headers }) => {
    checkCode(body)
    revokeToken(headers.get('accessToken') ?? '')
  }),
})
