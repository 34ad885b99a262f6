import type { MessageGroup, UserMessage } from './messages'

const latestDays = ['2025-05-17 10:00', '2025-05-16 10:00', '2025-05-15 10:00']
const perDay = [3, 3, 2]

/**
 * Creates the example messages on the pages of single categories. `messageOf` gets the index of the
 * message in the whole list.
 */
function samples(messageOf: (index: number) => UserMessage, days = latestDays): MessageGroup[] {
  let index = 0
  return days.map((date, day) => ({
    date,
    list: Array.from({ length: perDay[day]! }, (_, hour) => ({
      ...messageOf(index++),
      createTime: `${date.slice(0, 10)} ${10 + hour}:00`,
    })),
  }))
}

const reward = '恭喜您获得现金奖励，奖励已放入您的钱包，可在“我的-钱包”中查看。'

export const sampleMessages = {
  discount: samples(
    () => ({ name: '618预售开启，抢先加购更划算', content: '满300减50，叠加店铺券和大额红包，下单还有返利。' }),
    ['2025-05-19 17:15', '2025-05-18 10:00', '2025-05-15 10:00'],
  ),
  violation: samples(() => ({ name: '违规消息', content: '违规消息内容'.repeat(6) })),
  fans: samples(() => ({
    avatar: '/static/images/common/default-avatar.png',
    name: '粉丝昵称',
    content: '恭喜您成功邀请新用户138****0000，快去打个招呼吧！',
  })),
  income: samples(() => ({ name: '收益提醒', content: '您有一笔返利5.20元已到账。' })),
  reward: samples(() => ({ name: '活动奖励到账', content: reward })),
  notice: samples((index) => ({
    name: '618今天开始！',
    content: index ? reward : '618购物节今天正式开始，各平台红包每天可领，先领券再下单，返利更多。',
  })),
}
