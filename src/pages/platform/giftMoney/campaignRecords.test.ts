import { expect, it } from 'vitest'
import { campaignFigures, campaignTabs } from './campaignRecords'

it('returns a tab for each platform that is offered', () => {
  const names = (...args: Parameters<typeof campaignTabs>) => campaignTabs(...args).map(({ name }) => name)
  expect(names({ VIP: { show: '1' }, JD: { show: 1 }, TAOBAO: { show: 0 } })).toEqual(['京东', '唯品会'])
  expect(names({ VIP: { show: 1 } }, 'TAOBAO')).toEqual(['淘宝', '唯品会'])
  expect(names(undefined, 'nonsense')).toEqual(['淘宝', '京东', '唯品会'])
})

it('returns the figures that the platform of a campaign supports', () => {
  const figures = (campaign: Parameters<typeof campaignFigures>[0]) =>
    campaignFigures(campaign).map(({ name, parts }) => `${name} ${parts.join('')}`)
  const sent = { sendStartTime: '2027-01-01 10:00:00', sendEndTime: '2027-01-02 10:00:00' }
  expect(
    figures({
      allianceType: 'TAOBAO',
      perAmount: 2,
      totalCount: 20,
      receivePerLimit: 1,
      useTimeKind: 1,
      useValidDays: 7,
      ...sent,
    }),
  ).toEqual([
    '单份礼金额 2',
    '礼金总数量 20',
    '实际领取个数 0',
    '礼金核销金额 0',
    '单用户领取上限 1',
    '礼金使用门槛 0',
    '发放时间 2027-01-01 10:00:00-2027-01-02 10:00:00',
    '使用时间 领取后7天可用',
  ])
  const use = { useTimeKind: 2, useStartTime: sent.sendStartTime, useEndTime: sent.sendEndTime }
  expect(figures({ allianceType: 'JD', ...use }).slice(4)).toEqual([
    '发放时间 --',
    '使用时间 2027-01-01 10:00:00-2027-01-02 10:00:00',
  ])
})
