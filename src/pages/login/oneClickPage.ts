import { settings } from '@/base/settings'
import type { OneClickPage } from '@/platform/oneClick'

/** Our texts, links and pictures on the login page of the mobile carriers. */
export const oneClickPage: OneClickPage = {
  background: '/static/images/login/one-click-bg.png',
  loginText: '一键登录',
  otherWayText: '其他登录方式',
  consent: [
    { text: '我已阅读并同意' },
    { text: '《用户协议》', url: settings.userAgreementUrl },
    { text: '《隐私政策》', url: settings.privacyPolicyUrl },
    { text: '并使用本机号码登录' },
  ],
  buttons: [
    { provider: 'weixin', icon: '/static/images/login/weixin.png' },
    { provider: 'sms', icon: '/static/images/login/sms.png' },
  ],
}
