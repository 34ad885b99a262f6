import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { registerGlobalComponents } from '@/components/global'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { sentByWechat } from '../../../../gateway/data/cloudBilling'
import { sample } from '../../../../gateway/state'
import { signIn } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import MaterialMoment from './material-moment.vue'

const goods = { allianceType: 'TAOBAO', originGoodsId: '1' } as const
const open = () => {
  const momentInfo = { nickname: '栗子', title: '栗子仁', actualPrice: 0, circleText: '领券&lt;br&gt;再下单', tpwd: '' }
  return mount(MaterialMoment, {
    props: { info: goods, momentInfo },
    global: { plugins: [registerGlobalComponents] },
  })
}
const waitForToast = (text: string) => vi.waitFor(() => expect(toastState.text).toBe(text))

beforeEach(() => {
  connectSession()
  signIn()
})

it('posts the texts of the card, but leaves out a price of 0', async () => {
  setStandIns({ clipboard: '' })
  const screen = open()
  await waitForText(screen, '【券后价】￥0')
  await tapButton(screen, '保存素材')
  await waitForToast('暂无图片')
  await tapButton(screen, '复制评论')
  await waitForToast('已复制到剪切板')
  expect(standIns.clipboard).toBe('领券\n再下单')
  await tapButton(screen, '一键发单')
  await waitForToast('发送成功')
  expect(sentByWechat()).toEqual([{ content: ['栗子仁'], imgList: [], goods: [goods], commentList: ['领券\n再下单'] }])
})

it('offers to open cloud billing when its WeChat account is offline', async () => {
  sample.set({ wechatOffline: true })
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await tapButton(open(), '一键发单')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('提示'))
  questions[0]!.answer(true)
  await vi.waitFor(() => expect(push).toHaveBeenCalledWith('/pages/my/cloud-billing/index'))
  expect(sentByWechat()).toEqual([])
})
