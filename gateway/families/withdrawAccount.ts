import { account, ordersPaidIn } from '../data/account'
import { earned } from '../data/orders'
import { bindAccount, boundAccount } from '../data/withdrawAccount'
import { fail, family, forUser } from '../family'

export default family({
  'GET /api/finBalance/getAccountAvailableBalance': forUser(() => ({
    balance: account().balance,
    todayProfit: earned(ordersPaidIn(0)),
    yesterdayProfit: earned(ordersPaidIn(1)),
    thisMonthProfit: earned(ordersPaidIn(2)),
    lastMonthProfit: earned(ordersPaidIn(3)),
  })),
  'GET /api/finUserAccount/checkWithdrawTimeWindow': forUser(({ state }) => !state.holiday),
  'GET /api/finUserAccountChannel/v2/getUserAccountChannelInfo': forUser(({ state }) => ({
    balance: account().balance,
    ...boundAccount(state),
  })),
  'POST /api/finUserAccountChannel/v2/saveAccountChannel': forUser(({ body: { alipayAccount, smsCode, ...saved } }) => {
    if (saved.channel === 0 && !smsCode) fail(1001, '请输入验证码')
    bindAccount({ withdrawTo: alipayAccount, ...saved })
  }),
})
