import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import Broadcast from './index.vue'

afterEach(() => {
  vi.useRealTimers()
})

it('shows the lines one after the other, starts over at the end, and stops when it is unmounted', async () => {
  vi.useFakeTimers()
  const list = [
    { nickName: '😀明', time: '1分钟前', commission: '2.5元' },
    { nickName: ' ', time: '2分钟前', commission: '8元' },
  ]
  const page = new Page('home', 'pages/home/index', {}, async () => 'done')
  const broadcast = mount(Broadcast, { props: { list }, global: { provide: { [PAGE as symbol]: page } } })
  const shown = () => broadcast.findAll('.broadcast-line').map((line) => line.text())
  const [first, second] = ['😀**\u00a01分钟前\u00a02.5元', '**\u00a02分钟前\u00a08元']

  for (const lines of [[first], [first, second], [second, first], [first, second]]) {
    await vi.advanceTimersByTimeAsync(3000)
    expect(shown()).toEqual(lines)
  }
  broadcast.unmount()
  expect(vi.getTimerCount()).toBe(0)
})
