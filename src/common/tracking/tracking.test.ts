import { expect, it } from 'vitest'
import { trackHomeElement, trackPopupEvent } from './elementEvents'
import { CUSTOM, tracker } from './tracker'

it.each<[Parameters<typeof trackPopupEvent>, string]>([
  [['linkJump', '88', 'show', { platform: 'TAOBAO' }], '转链过渡弹窗:淘宝-展示'],
  [['goodsPopup', '88', 'close', { platform: 'OTHER' }], '转链口令弹窗:88-关闭'],
  [['goodsPopup', '88', 'click', { name: '栗子', platform: 'JD' }], '转链口令弹窗:栗子-点击'],
  [['clipboard', 'noCommission', 'show'], '剪贴板弹窗-无佣金-展示'],
  [['clipboard', 'other', 'click', { target: 'buy' }], '剪贴板弹窗-点击'],
])('names the popup event %j', ([popupType, id, action, extra], name) => {
  trackPopupEvent(popupType, id, action, extra)
  expect(tracker.events.at(-1)).toEqual({ event: CUSTOM, name, properties: { popupType, id, action, ...extra } })
})

it('names the goods page after the platform of the tapped goods', () => {
  trackHomeElement(CUSTOM, 'goods', { title: '栗子', allianceType: 'JD' }, { pos: 'home-list' })
  expect(tracker.events.at(-1)?.properties).toMatchObject({ module: 'goods', name: '栗子', pos: 'home-list' })
  tracker._onPageShow('pages/goods/detail', { id: '1' })
  expect(tracker.events.at(-1)?.name).toBe('商品详情-京东')
})
