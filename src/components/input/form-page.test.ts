import { flushPromises, mount } from '@vue/test-utils'
import { Field } from 'vant/es'
import { expect, it, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import { toastState } from '@/router/toast'
import { required } from './fieldRules'
import FormPage from './form-page.vue'

/** A field nested in two components, like the field for an SMS code. */
const MailField = defineComponent({ components: { Inner: { template: '<van-field />' } }, template: '<Inner />' })

it('shows the first error in a toast, and sends a valid form only once at a time', async () => {
  let end = (): void => {}
  const send = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        end = resolve
      }),
  )
  const form = mount(
    defineComponent({
      components: { FormPage, MailField },
      setup: () => ({ name: ref(''), mail: ref(''), send, rules: (message: string) => [required(message)] }),
      template: `<FormPage button="保存" :ready="name !== 'off'" :send="send">
        <van-field v-model="name" name="name" :rules="rules('请输入姓名')" />
        <MailField v-model="mail" name="mail" :rules="[{ pattern: /@/, message: '邮箱不正确' }]" />
      </FormPage>`,
    }),
    { global: { components: { VanField: Field } } },
  )
  const submit = async () => {
    await form.get('form').trigger('submit')
    await flushPromises()
  }
  const [name, mail] = form.findAll('input')
  await submit()
  expect(toastState.text).toBe('请输入姓名')
  await mail!.setValue('栗子')
  await mail!.trigger('focusout')
  await flushPromises()
  expect(toastState.text).toBe('邮箱不正确')

  await mail!.setValue('a@b.cn')
  await name!.setValue('off')
  expect(form.get('button').attributes()).toHaveProperty('disabled')
  await submit()
  expect(send).not.toHaveBeenCalled()

  await name!.setValue('  ')
  await submit()
  expect([send.mock.calls.length, toastState.text]).toEqual([0, '请输入姓名'])

  await name!.setValue('栗子 ')
  await submit()
  expect(name!.element.value).toBe('栗子')
  await submit()
  expect(send).toHaveBeenCalledTimes(1)
  end()
  await flushPromises()
  await submit()
  expect(send).toHaveBeenCalledTimes(2)
})
