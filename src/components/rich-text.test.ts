import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import RichText from './rich-text.vue'

test('renders immediately if another text has already loaded the sanitizer, so that lists measure the final row height', async () => {
  const first = mount(RichText, { props: { html: '<b>第一段</b>' } })
  await vi.waitFor(() => expect(first.text()).toBe('第一段'))
  expect(mount(RichText, { props: { html: '<b>第二段</b>' } }).text()).toBe('第二段')
})

test('emits which link or picture was tapped', async () => {
  const text = mount(RichText, {
    props: {
      html: '<p>说明</p><img src="https://x.example/1.png"><a href="https://x.example/rule"><b>规则</b></a><img src="https://x.example/2.png">',
    },
  })
  await vi.waitFor(() => expect(text.text()).toBe('说明规则'))
  await text.get('b').trigger('click')
  expect(text.emitted('link')).toEqual([['https://x.example/rule']])
  await text.findAll('img')[1]!.trigger('click')
  expect(text.emitted('picture')).toEqual([[['https://x.example/1.png', 'https://x.example/2.png'], 1]])
  await text.get('p').trigger('click')
  expect([text.emitted('link'), text.emitted('picture')].map((events) => events?.length)).toEqual([1, 1])
})
