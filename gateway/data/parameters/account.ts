import { link } from '../pageLink'

const identityTips = {
  person: {
    type: [1],
    content: '提现将打入<b>本人</b>的账户，认证后{{ modifyMonths }}个月内可以修改一次。',
    authLink: link('《个人认证协议》', 'identity'),
  },
  company: { type: [2, 3], content: '企业与个体户提现需要开具发票。', authLink: link('《企业认证协议》', 'identity') },
}
const identityTipsBefore = { all: { type: [1, 2, 3], content: '请使用本人身份信息完成认证。' } }
const withdrawAgreements = {
  person: { type: [1], Link: [link('《提现服务协议》', 'withdraw'), link('《代扣代缴说明》', 'tax')] },
  company: { type: [2, 3], Link: [link('《企业提现服务协议》', 'withdraw-company')] },
}

export default {
  'app.my.index.config': { show: true },
  'app.withdraw.list.link': { Link: [link('提现说明', 'withdraw'), link('税费说明', 'tax')] },
  'app.withdraw.agreement': withdrawAgreements,
  'app.withdraw.agreement.legacy': { all: { type: [1, 2, 3], Link: [link('《提现协议》', 'withdraw')] } },
  'app.identity.auth.top.prompt': identityTips,
  'app.identity.auth.top.prompt.legacy': identityTipsBefore,
  'app.authentication.verified.top.prompt': identityTips,
  'app.authentication.verified.top.prompt.legacy': identityTipsBefore,
  yzh_withdraw_enable: '1',
  'app.login.inviteCode.skip.prompt': {
    show: true,
    start: 'sure',
    popups: [
      {
        key: 'sure',
        title: '确认跳过？',
        content: '填写邀请码可以得到导师的指导，\n跳过后仍可在设置中填写。',
        confirmText: '去填写',
        cancelText: '仍要跳过',
        confirmAction: 'close',
        cancelAction: 'skip',
      },
    ],
  },
  'app.inviter.prompt.config': {
    show: true,
    title: '绑定须知',
    content: '',
    contentList: ['邀请人绑定后不能更改', '请向邀请你的人索取邀请码'],
  },
  'app.certification.tutorial.config': {
    person: { type: [1], show: true, title: '认证教程', content: '', Link: [link('个人认证步骤', 'identity-person')] },
    company: {
      type: [2, 3],
      show: true,
      title: '认证教程',
      content: '',
      Link: [link('企业认证步骤', 'identity-company')],
    },
  },
  'app.holiday.pop.up.window': { show: true, title: '假期提现通知', content: '假期内的提现将在节后处理。' },
  'app.withdraw.alipay.tip': {
    show: true,
    title: '提现说明',
    content: '<p>提现将在<b>三个工作日</b>内到账支付宝。</p>',
  },
  'app.income.history.tip': { show: true, title: '历史收益', content: '<p>数据每天凌晨更新，仅供参考。</p>' },
}
