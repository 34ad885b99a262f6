import { iconPicture } from '../pictures'

const bubble = (id: string, content: string, icon: string, functionId: string) => ({
  id,
  status: 1,
  icon: iconPicture(icon),
  content,
  jumpFunction: { functionType: 0, functionId, functionName: content },
})

export default {
  'app.buried.point.data.config': { enabled: true },
  'app.shear.plate.config': {
    show: 1,
    dayCount: 2,
    intervalHour: 3,
    showClose: 1,
    title: '猜你想买',
    subtitle: '为你挑了{n}件高补贴好物',
    buttonText: '查看更多',
    showDontRemind: 1,
    dontRemindText: '今日不再提醒',
  },
  'app.public.icon.config': {
    list: [
      {
        id: 'home-red-packet',
        pagePath: 'pages/home/index',
        iconUrl: iconPicture('red-envelope'),
        status: 1,
        showClose: 1,
        name: '领红包',
        css: 'width: 112rpx; height: 112rpx; right: 24rpx; bottom: 150rpx',
        jumpPath: '/pages/platform/tb-qdhb',
      },
    ],
  },
  'app.global.clipboard.excludePages': { pages: ['pages/my/set/identity-auth'] },
  'app.home.bubble.nav.config': {
    status: 1,
    list: [
      bubble('bubble-1', '超级补贴', 'money-bag', '1'),
      bubble('bubble-2', '9.9包邮', 'package', '2'),
      bubble('bubble-3', '疯抢榜', 'fire', '3'),
    ],
  },
  'app.home.guide.config': {
    enable: 1,
    once: 0,
    onceKey: 'home-guide',
    allowSkip: 1,
    skipText: '跳过',
    anchors: { icons: '#guide-home-collection', activity: '#guide-home-activity' },
    steps: [
      { selector: '#guide-home-search', guideMessage: '粘贴商品标题，先查券再下单', radius: 20 },
      { anchor: 'icons', guideMessage: '各大平台的优惠都在这里', paddingTop: 4, paddingBottom: 4, radius: 14 },
      { anchor: 'activity', guideMessage: '每天的活动，返利更高', radius: 14 },
    ],
  },
  'app.bottom.notify.config': {
    bottomNotifyStatus: 1,
    bottomNotifyContent: '大促红包每天可领一次，领完再下单更省',
    bottomNotifyColor: '#ffffff',
    bottomNotifyBgcolor: '#ff3b79',
    bottomNotifyFilter: 90,
    speed: 40,
    bottomNotifyJumpFunction: { functionType: 0, functionId: '1', functionName: '超级补贴' },
  },
}
