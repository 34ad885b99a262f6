import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import MoneyField from './money-field.vue'

it('turns the typed text into a valid amount, and removes a point at its end on blur', async () => {
  const field = mount(MoneyField, {
    props: {
      maxlength: 6,
      modelValue: '',
      'onUpdate:modelValue': (modelValue: string) => field.setProps({ modelValue }),
    },
  })
  const type = async (text: string) => {
    await field.get('input').setValue(text)
    return [field.props('modelValue'), field.get('input').element.value]
  }
  expect(await type('¥012.345')).toEqual(['12.34', '12.34'])
  expect(await type('123456')).toEqual(['123456', '123456'])
  expect(await type('1923456')).toEqual(['123456', '123456'])
  expect(await type('8.')).toEqual(['8.', '8.'])
  await field.get('input').trigger('blur')
  expect(field.props('modelValue')).toBe('8')
})
