import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { backPressHandled, frontPage } from './backPress'
import { PAGE } from './pageHooks'
import Popup from './popup.vue'

const open = (props = {}) => {
  const popup = mount(Popup, {
    props: { show: true, 'onUpdate:show': (show: boolean) => popup.setProps({ show }), ...props },
    slots: { default: '更多筛选' },
    global: { provide: { [PAGE as symbol]: { key: 'list' } } },
  })
  return popup
}

test('an open popup takes the back press, once, and only on its own page', async () => {
  const popup = open()
  frontPage.value = 'detail'
  expect(await backPressHandled()).toBe(false)
  expect(popup.text()).toBe('更多筛选')
  expect(popup.props('show')).toBe(true)
  frontPage.value = 'list'
  expect(await backPressHandled()).toBe(true)
  expect(popup.props('show')).toBe(false)
  expect(await backPressHandled()).toBe(false)
})

test('a popup that may not close swallows the back press; a popup that is gone takes none', async () => {
  frontPage.value = 'list'
  const popup = open({ beforeClose: () => false })
  expect(await backPressHandled()).toBe(true)
  expect(popup.props('show')).toBe(true)
  popup.unmount()
  expect(await backPressHandled()).toBe(false)
})

test('scoped styles reach a popup that is placed through another part', () => {
  const part = { render: () => h(Popup, { show: true }) }
  const page = { __scopeId: 'data-v-page', render: () => h('main', h(part)) }
  expect(mount(page).get('.app-popup').attributes()).toHaveProperty('data-v-page')
})

test('the second of two quick taps doesn’t close what the first has opened; a later one beside it does', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const popup = open()
  const shade = popup.get('.van-overlay')
  await shade.trigger('click')
  expect(popup.props('show')).toBe(true)
  vi.advanceTimersByTime(600)
  await shade.trigger('click')
  expect(popup.props('show')).toBe(false)
  vi.useRealTimers()
})
