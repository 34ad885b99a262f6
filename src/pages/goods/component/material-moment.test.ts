import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { registerGlobalComponents } from '@/components/global'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { sentByWechat } from '../../../../gateway/data/cloudBilling'
import { newToken } from '../../../../gateway/data/users'
import { sample } from '../../../../gateway/state'
import { tapButton } from '../../../../test/tapButton'
import MaterialMoment from './material-moment.vue'

const goods = { allianceType: 'TAOBAO', originGoodsId: '1' } as const
const open = () => {
  const momentInfo = { nickname: '栗子', title: '栗子仁', actualPrice: 0, circleText: '领券&lt;br&gt;再下单', tpwd: '' }
  const screen = mount(MaterialMoment, {
    props: { info: goods, momentInfo },
    global: { plugins: [{ install: registerGlobalComponents }] },
  })
  const tap = (text: string) => tapButton(screen, text)
  return { screen, tap }
}
const waitForToast = (text: string) => vi.waitFor(() => expect(toastState.text).toBe(text))

beforeEach(() => {
  connectSession()
  useUserStore().$patch({ accessToken: newToken(), userInfo: { userId: '800001' } })
})

it('posts the texts of the card, but leaves out a price of 0', async () => {
  setStandIns({ clipboard: '' })
  const { screen, tap } = open()
  await vi.waitFor(() => expect(screen.text()).toContain('【券后价】￥0'))
  await tap('保存素材')
  await waitForToast('暂无图片')
  await tap('复制评论')
  await waitForToast('已复制到剪切板')
  expect(standIns.clipboard).toBe('领券\n再下单')
  await tap('一键发单')
  await waitForToast('发送成功')
  expect(sentByWechat()).toEqual([{ content: ['栗子仁'], imgList: [], goods: [goods], commentList: ['领券\n再下单'] }])
})

it('offers to open cloud billing when its WeChat account is offline', async () => {
  sample.set({ wechatOffline: true })
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await open().tap('一键发单')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('提示'))
  questions[0]!.answer(true)
  await vi.waitFor(() => expect(push).toHaveBeenCalledWith('/pages/my/cloud-billing/index'))
  expect(sentByWechat()).toEqual([])
})
