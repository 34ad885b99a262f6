import { expect, it } from 'vitest'
import type { SalesRaceDetail } from '@/common/service/campaigns'
import { registrationOf } from '@/components/campaign/campaignRules'
import { distanceToReward, progressOf } from './salesRace'

const thresholds = [100, 50].map((thresholdValue, index) => ({ sort: 1 - index, thresholdValue }))
const steps = [{ sort: 1, baseThreshold: 100, stepValue: 50 }, { baseThreshold: 10 }]
const sales = (yuan: number, rewards: Partial<SalesRaceDetail>) => ({
  id: 1,
  statType: 1,
  gmvAmount: yuan * 100,
  ...rewards,
})

it.each<[string, SalesRaceDetail, string]>([
  ['below the first threshold', sales(30, { rewardType: 0, rewardRules: thresholds }), '20.00'],
  ['beyond the last threshold', sales(120, { rewardType: 0, rewardRules: thresholds }), ''],
  ['below the first step', sales(99.99, { rewardType: 2, rewardRules: steps }), '0.01'],
  ['between two steps', sales(180, { rewardType: 2, rewardRules: steps }), '20.00'],
  ['on a step', sales(200, { rewardType: 2, rewardRules: steps }), '50.00'],
  ['in orders', { id: 1, statType: 0, orderCount: 37, rewardType: 0, rewardRules: thresholds }, '13'],
  ['without rules', sales(1, { rewardType: 2 }), ''],
])('returns the distance to the next reward %s', (_, race, distance) => expect(distanceToReward(race)).toBe(distance))

const ranked = { id: 1, statType: 1, gmvAmount: 12_345, rewardType: 1, status: 1, rankNo: 5, gapToPrevRank: 300 }
it.each<[string, Partial<SalesRaceDetail>, string]>([
  ['in the ranking', { rankStatus: 1 }, '您当前排名第5名，销售额123.45元（距离上一名差300元）'],
  [
    'in the ranking, without a gap to the next place',
    { rankStatus: 1, gapToPrevRank: 0 },
    '您当前排名第5名，销售额123.45元',
  ],
  [
    'below the threshold of the ranking',
    { rankStatus: 2, statTypeDesc: '预估销售额' },
    '尚未达到奖励门槛，距离入榜差预估销售额300元',
  ],
  ['outside the ranking, at an unknown distance', { rankStatus: 3, gapToPrevRank: undefined }, ''],
  ['after the race has been settled', { rankStatus: 1, status: 2 }, ''],
  [
    'with reward steps',
    { rewardType: 2, rewardRules: steps, estimatedRewardAmount: 100 },
    '您已获得奖励，距离获得下一奖励差销售额26.55元',
  ],
])('describes the progress of a user %s', (_, fields, text) => {
  const line = progressOf({ ...ranked, ...fields }, 'during', registrationOf({ id: 1, registerStatus: 1 }))
  expect(line ? line.prefix + line.gap + (line.suffix ?? '') : '').toBe(text)
})
