import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import * as service from '@/common/service/systemParam'
import { waitForText } from '../../../test/waitForText'
import PayMethodPicker from './pay-method-picker.vue'

const [alipay, balance] = [
  { code: 'alipay', labelPay: '支付宝' },
  { code: 'balance', labelPay: '余额' },
]
const responseWith = (config: object) => ({ data: { paramValue: JSON.stringify(config) } }) as never
const read = vi.spyOn(service, 'getByKey')

it.each([
  ['alipay', { list: [alipay, balance], value: 'balance' }],
  ['balance', { list: [balance, { code: 'card' }], value: 'balance' }],
  ['card', { list: [{ ...balance, show: false }, { code: 'card' }], value: 'balance' }],
])('selects "%s" with the configuration %j', async (method, config) => {
  read.mockResolvedValue(responseWith(config))
  const picker = mount(PayMethodPicker, { props: { modelValue: 'alipay' } })
  await vi.waitFor(() => expect(picker.findAll('[role=radio]')).not.toHaveLength(0))
  expect(picker.emitted('update:modelValue')?.at(-1)?.[0] ?? 'alipay').toBe(method)
})

it.each([
  ['balance', []],
  ['', ['balance']],
])(
  'selects "%s" each time the parent sets a method that isn’t offered, with %j disabled',
  async (method, disabledCodes) => {
    read.mockResolvedValue(responseWith({ list: [balance], value: 'balance' }))
    const picker = mount(PayMethodPicker, {
      props: {
        modelValue: 'alipay',
        disabledCodes,
        'onUpdate:modelValue': (code: string) => picker.setProps({ modelValue: code }),
      },
    })
    await vi.waitFor(() => expect(picker.props('modelValue')).toBe(method))
    await picker.setProps({ modelValue: 'alipay' })
    await vi.waitFor(() => expect(picker.props('modelValue')).toBe(method))
  },
)

it('offers a retry when the methods failed to load, and does not select a disabled method', async () => {
  read
    .mockRejectedValueOnce({ code: 500 })
    .mockResolvedValue(responseWith({ list: [alipay, balance], value: 'alipay' }))
  const method = {
    modelValue: 'alipay',
    'onUpdate:modelValue': (code: string) => picker.setProps({ modelValue: code }),
  }
  const picker = mount(PayMethodPicker, { props: { ...method, disabledCodes: ['balance'] } })
  await waitForText(picker, '支付方式加载失败')
  expect(picker.props('modelValue')).toBe('')
  await picker.get('button').trigger('click')
  await waitForText(picker, '余额支付')
  await picker.findAll('[role=radio]')[1]!.trigger('click')
  expect([picker.props('modelValue'), picker.emitted('disabledPick')]).toEqual(['alipay', [['balance']]])
})
