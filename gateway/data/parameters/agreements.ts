const agreement = (protocolName: string, ...paragraphs: string[]) => ({
  protocolName,
  content: paragraphs.map((text) => `<p>${text}</p>`).join(''),
})

export default {
  'app.protocol.user_agreement': agreement(
    '用户协议',
    '欢迎使用栗舟。使用本服务即表示你同意本协议。',
    '返利以平台实际结算为准。',
  ),
  'app.protocol.privacy_policy': agreement(
    '隐私政策',
    '我们只收集提供服务所必需的信息。',
    '你可以随时在设置中注销账号。',
  ),
  'app.protocol.perinfo_collect': agreement('个人信息收集清单', '手机号：用于登录。', '设备标识：用于保障账号安全。'),
  'app.protocol.perinfo_share': agreement('个人信息共享清单', '下单平台：用于订单归属。'),
  'app.protocol.acc_cancel_notice': agreement('账号注销须知', '注销后账号内的余额、订单与团队将无法恢复。'),
  'app.protocol.lj_service': agreement('礼金服务协议', '礼金创建后，未领取的部分到期退回。'),
  'app.protocol.cloud_billing': agreement('云发单服务协议', '云设备到期后将自动停止发单。'),
  'app.protocol.withdraw': agreement('提现协议', '提现金额将在三个工作日内到账。'),
  'app.protocol.withholding_tax': agreement('代扣代缴说明', '税费按国家规定代扣代缴。'),
}
