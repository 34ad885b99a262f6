import { expect, it } from 'vitest'
import type { VipSprintDetail } from '@/common/service/campaigns'
import { playsOf } from './sprint'
import { upgradeWaysOf } from './upgradeWays'

const playOf = (playType: number, config: object, rule: object, others: Partial<VipSprintDetail> = {}) =>
  playsOf({ id: 1, playConfigs: [{ playType, ...config }], rewardRules: [{ playType, ...rule }], ...others })[0]

it('returns the plays in their order, without those that have no reward', () => {
  const rewardRules = [2, 1].map((playType) => ({ playType, rewardAmount: 1 }))
  const types = (detail: Partial<VipSprintDetail>) =>
    playsOf({ id: 1, rewardRules, ...detail }).map(({ card }) => card.playType)
  expect(types({ activityTypes: [2, 3, 1, 9] })).toEqual([2, 1])
  expect(types({ activityTypes: [], playConfigs: [{ playType: 1 }, { playType: 2 }] })).toEqual([1, 2])
})

it.each([
  [
    'a reward for every few fans',
    playOf(1, { inviteRewardMode: 1 }, { stepCount: 5, rewardAmount: 10, maxAmount: 200 }),
    { ruleText: '活动期间每拉新5个粉丝，即可获得奖励。', rewards: ['10.00元'], limitText: '*个人奖励上限200.00元' },
  ],
  [
    'rewards for ranges of fans',
    playOf(1, { inviteRewardMode: 2 }, { thresholdValue: 10, rewardAmount: 20, maxAmount: 200 }),
    { ruleRows: [{ rule: '拉新用户达10人', reward: '奖励20.00元' }], limitText: '' },
  ],
  [
    'a reward for orders per week',
    playOf(
      2,
      { incomeRewardMode: 1, incomeStatSource: 0 },
      { thresholdValue: 20, rewardAmount: 8, periodType: 0, periodTypeDesc: '每周' },
    ),
    { ruleText: '活动期间，每周有效订单达20单，即可获得奖励。', rewards: ['8.00元/周'] },
  ],
  [
    'a reward for sales',
    playOf(2, { incomeStatSource: 1, incomeStatSourceDesc: 'GMV' }, { thresholdValue: 20, rewardAmount: 8 }),
    { ruleText: '活动期间，GMV达20.00元，即可获得奖励。', rewards: ['8.00元'] },
  ],
  ['a reward for a new level', playOf(3, {}, { fromLevel: 1, toLevel: 2 }), { ruleText: 'V1升级为V2即可获得奖励。' }],
  [
    'a blank rule by using the rules of the sprint',
    playOf(1, { ruleDescription: '<p>&nbsp;</p>' }, {}, { ruleDesc: '<img src="a.png">' }),
    { ruleHtml: '<img src="a.png">', ruleText: '' },
  ],
])('describes a play with %s', (_, play, card) => expect(play?.card).toMatchObject(card))

it('returns the final reward of a settled sprint, and the estimated reward of a running one', () => {
  const amount = (status: number, reward: object) =>
    playOf(1, {}, {}, { status, playRewards: [{ playType: 1, estimatedRewardAmount: 20, ...reward }] })?.stats
      ?.rewardAmount
  expect([amount(4, { finalRewardAmount: 12.5 }), amount(4, {}), amount(2, { finalRewardAmount: 12.5 })]).toEqual([
    '12.50',
    '20.00',
    '20.00',
  ])
})

it('returns the ways to the next level, and whether they are complete', () => {
  const invite = (currentNumber: number, effectiveNumber: number) => ({ type: 0, currentNumber, effectiveNumber })
  const paths = [
    { levelId: 1, cmUpgradeRuleSubDTOList: [invite(3, 5), invite(9, 0)] },
    { levelId: 1, cmUpgradeRuleSubDTOList: [invite(8, 5), { type: 2, estimatedCommissionYuan: 300, income: 200 }] },
    { levelId: 1 },
  ]
  const [first, second, ...others] = upgradeWaysOf(paths, 1)
  expect(first).toMatchObject({ name: '途径一', progress: '60.00%', isComplete: false, tasks: [{ progress: '3/5人' }] })
  expect(second).toMatchObject({ name: '途径二', progress: '100.00%', isComplete: true })
  expect(others).toEqual([])
  expect(upgradeWaysOf(paths, 2)).toEqual([])
})
