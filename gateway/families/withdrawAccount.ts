import type { WithdrawAccount } from '@/common/service/withdrawAccount'
import { account, ordersPaidIn } from '../data/account'
import { earned } from '../data/orders'
import { fail, family, forUser } from '../family'
import { remember } from '../state'

const bound = () =>
  remember('withdrawAccount', (): WithdrawAccount => ({ exist: 0, channel: 0, realName: '李栗', withdrawTo: '13800138000' }))

export default family({
  'GET /api/finBalance/getAccountAvailableBalance': forUser(() => ({
    balance: account().balance,
    todayProfit: earned(ordersPaidIn(0)),
    yesterdayProfit: earned(ordersPaidIn(1)),
    thisMonthProfit: earned(ordersPaidIn(2)),
    lastMonthProfit: earned(ordersPaidIn(3)),
  })),
  'GET /api/finUserAccount/checkWithdrawTimeWindow': forUser(({ state }) => !state.holiday),
  'GET /api/finUserAccountChannel/v2/getUserAccountChannelInfo': forUser(() => ({ ...bound(), balance: account().balance })),
  'POST /api/finUserAccountChannel/v2/saveAccountChannel': forUser(({ body: { alipayAccount, smsCode, ...saved } }) => {
    if (saved.channel === 0 && !smsCode) fail(1001, '请输入验证码')
    Object.assign(bound(), { exist: 0, withdrawTo: alipayAccount, ...saved })
  }),
})
