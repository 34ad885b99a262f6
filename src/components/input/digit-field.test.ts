import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import DigitField from './digit-field.vue'

const open = (props: Partial<InstanceType<typeof DigitField>['$props']>, modelValue = '') => {
  const field = mount(DigitField, {
    props: { ...props, modelValue, 'onUpdate:modelValue': (text: string) => field.setProps({ modelValue: text }) },
  })
  return field
}

it.each([
  ['138 0013 8000', '13800138000'],
  ['+86 138-0013-8000', '13800138000'],
  ['008613800138000', '13800138000'],
  ['１３８００１３８０００', '13800138000'],
  ['1380013800086', '13800138000'],
])('turns "%s" into the mobile number %s', async (typed, mobile) => {
  const field = open({ mobile: true })
  await field.get('input').setValue(typed)
  expect([field.props('modelValue'), field.get('input').element.value]).toEqual([mobile, mobile])
})

it('removes blanks before it cuts a text to `maxlength`, and ignores another digit in a full field', async () => {
  const field = open({ maxlength: 6 })
  await field.get('input').setValue(' 123456 ')
  expect(field.props('modelValue')).toBe('123456')
  await field.get('input').setValue('1293456')
  expect(field.get('input').element.value).toBe('123456')
})
