import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import LoadMore from './load-more.vue'

test.each([
  [{ status: '' }, '', undefined],
  [{ status: 'loading' }, '加载中...', undefined],
  [{ status: 'nomore' }, '没有更多了', undefined],
  [{ status: 'nodata' }, '哎呀，暂无数据～', expect.stringMatching(/\/app\/images\/nodata\/default\.png$/)],
  [
    { status: 'nodata', text1: '定位失败', text: '请授权', url: '/no-position.png' },
    '定位失败请授权',
    '/no-position.png',
  ],
] as const)('with the props %j, shows the text %j', (props, text, picture) => {
  const footer = mount(LoadMore, { props })
  expect(footer.text()).toBe(text)
  expect(footer.find('img').exists() ? footer.get('img').attributes('src') : undefined).toEqual(picture)
})

test('emits `authorize` when the user taps the button of an empty list', async () => {
  const footer = mount(LoadMore, { props: { status: 'nodata', isAuthorize: true } })
  await footer.get('button').trigger('click')
  expect(footer.emitted('authorize')).toHaveLength(1)
})

test('shows the contents of the slot instead of the default empty state', () => {
  expect(mount(LoadMore, { props: { status: 'nodata' }, slots: { default: '没有订单' } }).text()).toBe('没有订单')
})
