import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { handleBackPress, topPageKey } from './backPress'
import { PAGE } from './pageHooks'
import Popup from './popup.vue'

const open = (props = {}) => {
  const popup = mount(Popup, {
    props: { show: true, 'onUpdate:show': (show: boolean) => popup.setProps({ show }), ...props },
    slots: { default: '更多筛选<input>' },
    global: { provide: { [PAGE as symbol]: { key: 'list' } } },
  })
  return popup
}

test('closes an open popup on a back press, but only on its own page', async () => {
  const popup = open()
  topPageKey.value = 'detail'
  expect(await handleBackPress()).toBe(false)
  expect(popup.text()).toBe('更多筛选')
  expect(popup.props('show')).toBe(true)
  topPageKey.value = 'list'
  expect(await handleBackPress()).toBe(true)
  expect(popup.props('show')).toBe(false)
  expect(await handleBackPress()).toBe(false)
})

test('keeps a popup open that may not close, and handles no back press after the popup was removed', async () => {
  topPageKey.value = 'list'
  const popup = open({ beforeClose: () => false })
  expect(await handleBackPress()).toBe(true)
  expect(popup.props('show')).toBe(true)
  popup.unmount()
  expect(await handleBackPress()).toBe(false)
})

test('applies the scoped styles of a page to a popup inside another component of the page', () => {
  const part = { render: () => h(Popup, { show: true }) }
  const page = { __scopeId: 'data-v-page', render: () => h('main', h(part)) }
  expect(mount(page).get('.app-popup').attributes()).toHaveProperty('data-v-page')
})

test('ignores a tap beside a popup that has only just opened, and closes it on a later one', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const popup = open()
  const overlay = popup.get('.van-overlay')
  await overlay.trigger('click')
  expect(popup.props('show')).toBe(true)
  vi.advanceTimersByTime(600)
  await overlay.trigger('click')
  expect(popup.props('show')).toBe(false)
  vi.useRealTimers()
})

test('closes only the keyboard on a tap beside a popup while the user types in it', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const popup = open()
  vi.advanceTimersByTime(600)
  await popup.get('input').trigger('focusout')
  await popup.get('.van-overlay').trigger('click')
  expect(popup.props('show')).toBe(true)
  vi.advanceTimersByTime(600)
  await popup.get('.van-overlay').trigger('click')
  expect(popup.props('show')).toBe(false)
  vi.useRealTimers()
})
