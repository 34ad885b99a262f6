import { maskPhone } from '@/base/text'
import { account, balanceRecords, type SampleWithdrawal, withdrawalCosts, withdrawals } from '../data/account'
import { chance } from '../data/chance'
import { identity, identityProof } from '../data/identity'
import { ago } from '../data/time'
import { boundAccount } from '../data/withdrawAccount'
import { fail, family, forUser, paged, type SampleRequest } from '../family'

const limitsOf = ({ state }: SampleRequest) => ({ minAmount: 10, maxAmount: 50000, ...state.withdrawal })

const recordOf = ({
  amount,
  createTime,
  arrivalAmount,
  payTo = '138****8000',
  status = 0,
  ...others
}: SampleWithdrawal) => ({
  ...others,
  status,
  payTo,
  amountMoney: amount,
  applyTime: createTime,
  arrivalAmount: status === 1 ? 0 : (arrivalAmount ?? amount),
  fundsArrivalTime: status === 0 ? createTime : null,
  tradeSn: chance(createTime).digits(20),
})

/** The brackets of the income tax, by the income that is left after the monthly allowances. */
const taxSteps = [
  { upTo: 36_000, rate: 3, quick: 0 },
  { upTo: 144_000, rate: 10, quick: 2520 },
  { upTo: 300_000, rate: 20, quick: 16920 },
  { upTo: Number.POSITIVE_INFINITY, rate: 25, quick: 31920 },
]

export default family({
  'POST /api/finUserAccount/getWithdrawalsMinMaxAmount': forUser(limitsOf),
  'POST /api/finUserAccount/getInvoiceInfo': forUser(() => ({
    withdrawCompanyFullName: '杭州栗舟科技有限公司',
    withdrawTaxpayerId: '91330106MA2SAMPLE8',
    withdrawCompanyAddress: '浙江省杭州市西湖区栗树路8号',
    withdrawCompanyPhone: '0571-80000000',
    withdrawBankName: '栗树湾银行杭州西湖支行',
    withdrawBankAccount: '6200 0000 0000 0000 008',
    projectName: '*现代服务*推广服务费',
  })),
  'POST /api/finUserAccount/getInvoiceTaxRate': forUser(() => [
    { invoiceFeeRate: 1 },
    { invoiceFeeRate: 3 },
    { invoiceFeeRate: 6 },
  ]),
  'POST /api/finUserAccount/calculateTaxAndServiceFee': forUser(({ body: { amount, type, invoiceTaxRate } }) => {
    const { arrivalAmount, ...costs } = withdrawalCosts(amount, type, invoiceTaxRate)
    return { amountMoney: amount, ...costs, arrivedAmount: arrivalAmount }
  }),
  'POST /api/finUserAccount/addWithdrawalsV2': forUser((request) => {
    const { body, state } = request
    const { amount, arrivedAmount, invoiceTaxRate, invoiceUrl } = body
    const { identityType = 1 } = identity(state)
    const { minAmount, maxAmount } = limitsOf(request)
    const to = boundAccount(state)
    const asksForIdentity = { withdrawIdentityAuthEnable: 0, ...state.withdrawConfig }.withdrawIdentityAuthEnable === 0

    if (state.holiday) fail(1001, '节假日暂停提现')
    if (to.exist !== 0) fail(1002, '请先绑定提现账号')
    if (asksForIdentity && !identityProof(state).isCertified) fail(1003, '请先完成身份认证')
    if (asksForIdentity && identityType > 1 && !(invoiceTaxRate && invoiceUrl)) fail(1004, '请上传发票')
    if (!Number.isInteger(amount) || amount < minAmount || amount > maxAmount) fail(1005, '提现金额超出限额')
    if (amount > Number(state.withdrawal.balance ?? account().balance))
      fail(1006, '余额不足', '可提现余额不足，请重新输入金额')
    const costs = withdrawalCosts(amount, identityType, invoiceTaxRate)
    if (Number(arrivedAmount) !== costs.arrivalAmount) fail(1007, '预计到账金额有变化，请重新确认')

    withdrawals().unshift({
      amount,
      createTime: ago({}),
      status: 2,
      payTo: maskPhone(to.channel === 1 ? to.bankNo : to.withdrawTo),
      ...costs,
    })
    // The withdrawal is stored, but the app never gets the response.
    if (state.withdrawal.isAnswerLost) return new Response(null, { status: 504 })
  }),
  'POST /api/finUserAccount/getWithdrawalsRule': () => ({
    ruleText:
      '1. 每笔提现金额须为整数，且在当前限额之内。\n2. 提现会收取手续费，个人提现由平台代扣个税。\n3. 申请后24小时内到账，节假日顺延。',
  }),
  'POST /api/finUserAccount/calculateTax': ({ body }) => {
    const months = Object.values(body) as { month: number; monthlyIncome: string }[]
    const totalIncome = months.reduce((sum, { monthlyIncome }) => sum + Number(monthlyIncome), 0)
    const deductionAmount = 5000 * months.length
    const taxed = Math.max(totalIncome - deductionAmount, 0)
    const { rate, quick } = taxSteps.find(({ upTo }) => taxed <= upTo)!
    const tax = ((taxed * rate) / 100 - quick).toFixed(2)
    return {
      deductionAmount,
      totalIncome: taxed.toFixed(2),
      taxRate: `${rate}%`,
      quickDeduction: quick,
      taxableIncome: tax,
      currentMonth: months.at(-1)?.month,
      currentMonthTax: tax,
    }
  },

  'POST /api/finBalance/getBalanceRecord': forUser(({ body }) => paged(balanceRecords(), body)),
  'POST /api/finBalance/getWithdrawRecord': forUser(({ body }) => paged(withdrawals().map(recordOf), body)),
})
