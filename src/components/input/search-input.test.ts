import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import SearchInput from './search-input.vue'

test('emits `doSearch` with the typed text, and `clear` without clearing the text itself', async () => {
  const search = mount(SearchInput)
  expect(search.find('[aria-label=清空]').exists()).toBe(false)
  await search.get('input').setValue('板栗')
  expect(search.emitted('update:modelValue')).toEqual([['板栗']])
  await search.get('form').trigger('submit')
  expect(search.emitted('doSearch')).toEqual([['板栗']])
  // While an input method is composing a word, `v-model` doesn't have it yet.
  await search.get('input').trigger('compositionstart')
  await search.get('input').setValue('板栗饼')
  await search.get('form').trigger('submit')
  expect(search.emitted('doSearch')).toEqual([['板栗'], ['板栗饼']])
  await search.get('[aria-label=清空]').trigger('click')
  expect(search.emitted('clear')).toHaveLength(1)
  expect(search.get('input').element.value).toBe('板栗饼')
})
