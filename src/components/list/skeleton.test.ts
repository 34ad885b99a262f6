import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import Skeleton from './skeleton.vue'
import SkeletonList from './skeleton-list.vue'

test.each([
  [{ rows: 2 }, ['100%', '100%']],
  [{ rows: 3 }, ['100%', '100%', '60%']],
  [{ rows: 3, textRows: [{ width: 200 }, { width: '50%' }] }, ['calc(200 * var(--rpx))', '50%']],
])('a text with %j has rows as wide as %j', (props, widths) => {
  const rows = mount(Skeleton, { props: { variant: 'text', ...props } }).findAll('.skeleton')
  expect(rows.map((row) => /(?:^|; )width: ([^;]+)/.exec(row.attributes('style') ?? '')?.[1])).toEqual(widths)
})

test('shows after its delay, as long as something loads', async () => {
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

test('a list of placeholders keeps the page where it is', () => {
  const list = mount(SkeletonList, { props: { type: 'column', count: 4 } })
  expect(list.findAll('.skeleton-card')).toHaveLength(4)
  const move = new Event('touchmove', { cancelable: true })
  list.element.dispatchEvent(move)
  expect(move.defaultPrevented).toBe(true)
})
