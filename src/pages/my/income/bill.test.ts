import { expect, it, vi } from 'vitest'
import { withdrawals } from '../../../../gateway/data/account'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import * as service from './bills'

it('loads each list when its tab is first opened', async () => {
  const balance = vi.spyOn(service, 'getBalanceRecord')
  const screen = await openPage('/pages/my/income/bill', { tabIndex: 1 }, { signedIn: true })
  await waitForText(screen, '失败原因支付宝账号与实名信息不一致')
  expect(screen.text()).toContain('到账时间- -')
  expect(screen.text()).toContain(`实际到账${withdrawals()[0]!.arrivalAmount!.toFixed(2)}`)
  // With only two rows, there is no text at the end of the list.
  expect(screen.text()).not.toContain('没有更多了')
  expect(balance).not.toHaveBeenCalled()

  balance.mockResolvedValueOnce({
    data: {
      resultList: [
        { msg: '提现', adjustType: 1, amount: 12.5 },
        { msg: '退款', adjustType: 1, amount: '-8' },
        { msg: '结算', adjustType: 0, amount: '3.005' },
      ],
    },
  })
  const [first, second] = screen.findAll('[role=tab]')
  await first!.trigger('click')
  await vi.waitFor(() =>
    expect(screen.findAll('.balance-record b').map((amount) => amount.text())).toEqual(['-12.50', '-8.00', '+3.01']),
  )
  await second!.trigger('click')
  await first!.trigger('click')
  expect(balance).toHaveBeenCalledTimes(1)
})
