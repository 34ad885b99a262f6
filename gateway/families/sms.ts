import { fail, family } from '../family'

export default family({
  'POST /api/sms/sendCode': ({ body }) => {
    if (!/^1\d{10}$/.test(String(body.mobile))) fail(1001, '手机号格式不正确')
    if (!body.captchaVerifyParam) fail(1003, '请先完成安全验证')
    // The login accepts any code. This is the one that a phone would receive.
    const code = String(Math.floor(100000 + Math.random() * 900000))
    console.info(`短信验证码 → ${body.mobile}：${code}`)
  },
})
