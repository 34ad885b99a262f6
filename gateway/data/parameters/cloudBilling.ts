import { bannerPicture } from '../pictures'

export default {
  'vov.scroll.ad.config': {
    enabled: 1,
    content: '云发单新用户可免费体验三天',
    fontColor: '#ff3b79',
    bgColor: '#fff0f5',
    opacity: 100,
    speed: 40,
  },
  'cloud:billing:login:configuration': {
    tips: {
      show: true,
      title: '登录须知',
      list: [
        { index: '1', content: '请使用', content1: '实名半年以上的微信' },
        { index: '2', content: '首次登录后，先在手机上保持微信在线' },
      ],
    },
    tutorialModal: { images: [bannerPicture('mobile-phone', '打开微信扫一扫')] },
    wxLoginTips: ['请在两分钟内完成扫码', '扫码后请在手机上确认登录'],
    dialogs: {
      logOut: { title: '退出登录', content: '退出后将停止发单，确定退出吗？' },
      replace: { title: '更换微信', content: '更换后原微信的设置将清空。' },
      addAccount: { title: '添加账号', content: '添加账号需要购买新的云设备。' },
    },
    tutorial: { show: true, image: bannerPicture('open-book', '云发单教程'), linkEnabled: false },
    tutorialEntry: { show: true, action: 'jump', prefixText: '登录遇到问题？', linkText: '查看教程' },
  },
  'cloud:order:login:tutorial:config': {
    title: '云发单登录教程',
    author: '栗舟',
    date: '2024-06-01',
    list: [
      { type: 'bigTitle', content: '三步完成登录' },
      { type: 'smallTitle', content: '第一步' },
      { type: 'content', content: '点击登录，等待二维码出现。' },
      { type: 'richText', content: '<p>第二步：用<b>微信扫一扫</b>，并在手机上确认。</p>' },
    ],
  },
  'mid.page.cloud.bill.template.id': '1',
}
