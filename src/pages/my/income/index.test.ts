import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { account } from '../../../../gateway/data/account'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { addWithdrawalsV2 } from '../withdraw/withdrawRequests'
import * as service from './profitReport'

beforeEach(() => vi.restoreAllMocks())

async function open() {
  const screen = await openPage('/pages/my/income/index', {}, { signedIn: true })
  const figures = () => screen.findAll('.income-metrics b').map((figure) => figure.text())
  await vi.waitFor(() => expect(figures()).not.toContain('--'))
  return { screen, figures }
}
const unknown = ['--', '--', '--']

it('shows the figures of the chosen period and scope, and "--" until they have loaded', async () => {
  const { screen, figures } = await open()
  const answers: (() => void)[] = []
  const ask = vi.spyOn(service, 'getProfitReportDetails').mockImplementation(
    (dateType, type) =>
      new Promise((resolve) => {
        answers.push(() =>
          resolve({ data: { orderTotal: `${dateType}${type}`, payTotal: '3.10', settlementAmount: null as never } }),
        )
      }),
  )
  await tapButton(screen, '团队订单收益')
  await tapButton(screen, '本月')
  expect(ask.mock.calls).toEqual([
    [0, 1],
    [2, 0],
  ])
  expect(figures()).toEqual(unknown)
  answers[1]!()
  await vi.waitFor(() => expect(figures()).toEqual(['20', '3.10', '0']))
  answers[0]!()
  await nav.settled()
  expect(figures()).toEqual(['20', '3.10', '0'])

  ask.mockRejectedValueOnce({ errMsg: 'request:fail' })
  await tapButton(screen, '昨日')
  await vi.waitFor(async () => {
    expect(figures()).toEqual(unknown)
    await tapButton(screen, '加载失败，点击重试')
  })
  expect(ask).toHaveBeenLastCalledWith(1, 0)
})

it('loads the balance again after a withdrawal', async () => {
  const { screen } = await open()
  const { balance } = account()
  await vi.waitFor(() => expect(screen.get('.income-balance').text()).toBe(String(balance)))
  await tapButton(screen, '提现')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/withdraw'))
  await addWithdrawalsV2({ amount: 100, type: 1, arrivedAmount: 99, supportYzh: true, createContract: 1 })
  await nav.back()
  await vi.waitFor(() => expect(screen.get('.income-balance').text()).toBe(String(account().balance)))
  expect(account().balance).toBeLessThan(balance)
})
