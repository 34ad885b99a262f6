import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import Skeleton from './skeleton.vue'

test.each([
  [{ rows: 2 }, ['100%', '100%']],
  [{ rows: 3 }, ['100%', '100%', '60%']],
  [{ rows: 3, textRows: [{ width: 200 }, { width: '50%' }] }, ['calc(200 * var(--rpx))', '50%']],
])('draws a text with the props %j as rows of the widths %j', (props, widths) => {
  const rows = mount(Skeleton, { props: { variant: 'text', ...props } }).findAll('.skeleton')
  expect(rows.map((row) => /(?:^|; )width: ([^;]+)/.exec(row.attributes('style') ?? '')?.[1])).toEqual(widths)
})

test('shows after its delay, until `loading` is false', async () => {
  vi.useFakeTimers()
  const skeleton = mount(Skeleton, { props: { delay: 300 } })
  const isShown = () => skeleton.find('.skeleton').exists()
  await vi.advanceTimersByTimeAsync(299)
  expect(isShown()).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(isShown()).toBe(true)
  await skeleton.setProps({ loading: false })
  expect(isShown()).toBe(false)
  vi.useRealTimers()
})
