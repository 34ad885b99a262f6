import { expect, it, vi } from 'vitest'
import { standIns } from '@/platform/standIns'
import { loadingState } from '@/router/loading'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { watchRequest } from '../../../../test/watchRequest'

// QR codes can only be drawn in a real browser.
vi.mock('@/common/poster/qrCode', () => ({ makeQrCode: async () => '/code.png' }))

const open = async () => {
  const screen = await openPage('/pages/my/invite/index', {}, { signedIn: true })
  const tap = (name: string) => tapButton(screen, name)
  return { screen, tap }
}

it("creates an invitation link with the user's custom code and without a kzCode", async () => {
  sample.set({ user: { customInviteCode: 'CHESTNUT' } })
  const requests = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  const { screen, tap } = await open()
  await vi.waitFor(() => expect(screen.find('.w-loading').exists()).toBe(false))
  expect(requests()).toEqual([
    { url: expect.stringMatching(/#\/pages\/login\/index\?invite_code=CHESTNUT&client=wexin$/) },
  ])
  await tap('分享链接')
  await vi.waitFor(() => expect(toastState.text).toBe('链接已复制'))
  expect(standIns.clipboard.split('\n')).toEqual([
    '栗子同学邀请您加入栗舟，自动搜索淘宝天猫优惠券！先领券，再购物，更划算！',
    '-------------',
    expect.stringMatching(/^下载链接：http/),
    '-------------',
    '注册填写邀请口令：CHESTNUT',
  ])
})

it('copies and draws nothing without a link, and requests the link again on each tap', async () => {
  standIns.clipboard = 'before'
  const failures = { '/api/roz/tbk/genShortUrl': { code: 1, hint: '短链失败' } }
  sample.set({ failures })
  const { screen, tap } = await open()
  await vi.waitFor(() => expect(screen.find('.w-loading').exists()).toBe(false))
  toastState.text = ''
  await tap('分享链接')
  await vi.waitFor(() => expect(toastState.text).toBe('短链失败'))
  await vi.waitFor(() => expect(loadingState.show).toBe(false))
  expect(standIns.clipboard).toBe('before')

  sample.set({ failures: {} })
  await tap('保存图片')
  expect(toastState.text).toBe('二维码加载中，请稍后重试')
  await vi.waitFor(() => expect(toastState.text).toBe('二维码已就绪，请重试'))
})
