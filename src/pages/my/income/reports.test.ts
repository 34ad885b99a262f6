import { expect, it, vi } from 'vitest'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

async function open(page: 'history' | 'fan-feport') {
  const screen = await openPage(`/pages/my/income/${page}`, {}, { signedIn: true })
  const figures = () => screen.findAll('.metric-cells b').map((figure) => figure.text())
  const tap = (text: string) =>
    screen
      .findAll('button, .van-tab')
      .find((button) => button.text().startsWith(text))!
      .trigger('click')
  return { screen, figures, tap }
}
const unknown = (count: number) => Array<string>(count).fill('--')

it('shows "--" instead of zeros when a report fails, and loads it when another scope or period is chosen', async () => {
  const path = '/api/report/getHistoryProfitReport'
  sample.set({ failures: { [path]: 500 } })
  const { screen, figures, tap } = await open('history')
  await waitForText(screen, '加载失败，点击重试')
  expect(figures()).toEqual(unknown(3))

  sample.set({ failures: {} })
  const requests = watchRequest(path)
  await tap('团队')
  await tap('近30日')
  await vi.waitFor(() => expect(figures()[1]).toMatch(/^¥\d+\.\d\d$/))
  expect(requests()).toMatchObject([
    { type: 1, granularity: 0 },
    { type: 1, granularity: 1 },
  ])
  expect(screen.findAll('tbody tr')).toHaveLength(30)
  await waitForText(screen, '数据每天凌晨更新')
})

it('keeps the counts when another metric is chosen, and loads only the chosen group of fans when its tab is opened', async () => {
  const { screen, figures, tap } = await open('fan-feport')
  const known = () => vi.waitFor(() => expect(figures().join()).toMatch(/^[\d,]+$/))
  await known()
  const requests = watchRequest('/api/userFans/getFansReport')
  requests()
  await tap('近7日')
  expect(figures()).toEqual(unknown(6))
  await known()
  expect(requests()).toMatchObject([
    { metric: 1, depth: 1, granularity: 1 },
    { metric: 1, depth: 2, granularity: 1 },
  ])

  const counts = figures()
  await tap(`${counts[2]}授权`)
  expect(figures()).toEqual(counts)
  await vi.waitFor(() => expect(screen.findAll('tbody tr')).toHaveLength(7))
  expect(requests()).toMatchObject([
    { metric: 3, depth: 1 },
    { metric: 3, depth: 2 },
  ])
  sample.set({ failures: { '/api/userFans/getFansReport': 500 } })
  await tap('推荐粉丝')
  expect(requests()).toMatchObject([{ metric: 3, depth: 2 }])
  await waitForText(screen, '加载失败')
  sample.set({ failures: {} })
  await tap('加载失败')
  await vi.waitFor(() => expect(screen.text()).not.toContain('加载失败'))
  expect(requests()).toMatchObject([
    { metric: 3, depth: 1 },
    { metric: 3, depth: 2 },
  ])
  expect(screen.text()).toContain('推荐粉丝授权（人）')

  await screen.get('[aria-label=什么是流失]').trigger('click')
  await waitForText(screen, '30天未访问栗舟的粉丝数')
  expect(requests()).toEqual([])
})
