import { DOMWrapper } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { handedOver, setStandIns } from '@/platform/standIns'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'

const body = new DOMWrapper(document.body)

async function open(user = {}) {
  sample.set({ user })
  const screen = await openPage('/pages/my/customerService/index', {}, { signedIn: true })
  await waitForText(screen, '上级导师')
  const tap = (text: string) => tapButton(body, text)
  return { screen, tap }
}

it('offers to open WeChat after the mentor’s ID has been copied', async () => {
  const { screen, tap } = await open()
  await waitForText(screen, 'banli_jiejie')
  await tap('复制微信号')
  await waitForText(body, '微信号已经复制好了')
  await tap('去加微信号')
  await vi.waitFor(() => expect(handedOver).toContain('weixin://'))
})

it('shows a new WeChat ID only after it has been saved', async () => {
  const { screen, tap } = await open({ wechatId: 'old_id_1' })
  const type = (text: string) => body.find('textarea').setValue(text)
  await tap('修改')
  await type('中文微信号码')
  await tap('保存')
  expect(toastState.text).toContain('微信号必须是6-20位字符')
  await tap('取消')
  expect(screen.text()).toContain('old_id_1')

  sample.set({ user: {} })
  await tap('修改')
  expect(body.find('textarea').element.value).toBe('old_id_1')
  await type('new_id-2')
  await tap('保存')
  await vi.waitFor(() => expect(screen.find('.service-own').text()).toContain('new_id-2'))
  expect(toastState.text).toBe('微信号保存成功')
})

it('shows a toast when the customer service chat can’t open', async () => {
  setStandIns({ wechat: 'missing' })
  const { tap } = await open()
  await tap('点击咨询客服')
  await vi.waitFor(() => expect(toastState.text).toBe('当前环境不支持微信操作'))
})
