import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import CategoryTabs from './category-tabs.vue'

test('emits `choose` for another tab in the bar or the drop-down, but not for the selected one, and closes the drop-down', async () => {
  const page = new Page('tabs', 'pages/platform/tb-jhs', {}, async () => 'done')
  page.scroller = document.createElement('div')
  const tabs = ['全部', '女装', '男装'].map((name, key) => ({ key, name }))
  const bar = mount(CategoryTabs<(typeof tabs)[0]>, {
    props: { tabs, current: 0, dropDown: true },
    global: { provide: { [PAGE as symbol]: page } },
  })
  const arrow = bar.get('[aria-label=全部分类]')
  const chip = (name: string) => bar.findAll('li button').find((button) => button.text() === name)!

  await nextTick()
  await bar.findAll('[role=tab]')[1]!.trigger('click')
  for (const name of ['全部', '男装']) {
    await arrow.trigger('click')
    expect(arrow.attributes('aria-expanded')).toBe('true')
    await chip(name).trigger('click')
    expect(arrow.attributes('aria-expanded')).toBe('false')
  }
  expect(bar.emitted('choose')).toEqual([[1], [2]])
})
