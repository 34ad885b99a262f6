import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, resolveComponent } from 'vue'
import { registerGlobalComponents } from '@/components/global'

/** Finds the component by its name, without an import, as a page's template does. */
const show = (name: string, props: object) =>
  mount(
    { render: () => h(resolveComponent(name), props) },
    { global: { plugins: [{ install: registerGlobalComponents }] } },
  )

const vip = { allianceType: 'VIP' }

test.each([
  ['goods-coupon-1', { value: 5, info: { allianceType: 'TAOBAO' } }, '栗舟专属券5元'],
  ['goods-coupon-1', { value: 0.85, info: vip }, '栗舟专属券8.5折'],
  ['goods-coupon-2', { value: '5.5' }, '券5.5元'],
  ['goods-coupon-2', { value: 0.85, info: vip }, '8.5折'],
  ['goods-coupon-3', { value: 20 }, '券20元'],
  ['goods-rebate-1', { value: 5.5 }, '返5.5元'],
  ['goods-rebate-2', { value: 5.5 }, '¥5.5'],
  ['goods-rebate-3', { value: 5.5 }, '预估赚¥5.5'],
  ['goods-rebate-4', { value: 5.5 }, '5.5元'],
  ['goods-rebate-5', { value: 3.2 }, '佣金￥3.2+分享佣金膨胀￥0'],
  ['goods-rebate-5', { value: 3.2, 'explosion-value': '6.8' }, '佣金￥3.2+分享佣金膨胀￥6.8'],
  ['goods-tag-1', { value: '官方立减' }, '官方立减'],
  ['goods-tag-2', { value: 8 }, '红包8元'],
  ['goods-tag-3', { value: '家电补贴' }, '家电补贴'],
])('%s with %j shows "%s"', (name, props, text) => {
  expect(show(name, props).text()).toBe(text)
})

const amounts = [
  'coupon-1',
  'coupon-2',
  'coupon-3',
  'rebate-1',
  'rebate-2',
  'rebate-3',
  'rebate-4',
  'rebate-5',
  'tag-2',
]
test.each(['', 0, '0', -1, '无', undefined])('renders nothing for the value %j', (value) => {
  const names = value ? amounts : [...amounts, 'tag-1', 'tag-3']
  expect(names.filter((name) => show(`goods-${name}`, { value }).find('span').exists())).toEqual([])
})
