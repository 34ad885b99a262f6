import { expect, it, vi } from 'vitest'
import { standIns } from '@/platform/standIns'
import { nav, type PagePath } from '@/router'
import { toastState } from '@/router/toast'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'

async function open(path: PagePath) {
  const screen = await openPage(path, {}, { signedIn: true })
  const tap = (name: string) =>
    screen
      .findAll('button')
      .find((button) => button.text() === name || button.find(`[alt="${name}"]`).exists())!
      .trigger('click')
  return { screen, tap }
}

it('copies the link on the page, even if another page has shared a different link since', async () => {
  const links = watchRequest('/api/roz/tbk/genShortUrl')
  const { screen, tap } = await open('/pages/my/store/share')
  const link = () => screen.get('.link').text()
  await vi.waitFor(() => expect(link()).toMatch(/\/sample\/s\/\d+$/))
  expect(links()).toEqual([{ url: expect.stringMatching(/#\/pages\/home\/store\?kzCode=\w+&/) }])
  useVidozaroStore().kzLinkUrl = 'https://example.com/of-another-page'
  await tap('复制')
  await vi.waitFor(() => expect(standIns.clipboard).toBe(link()))
})

it('shows no mall without all authorisations, and asks for the missing one again when a button is tapped', async () => {
  sample.set({ refusedPlatforms: ['PDD'] })
  const { screen, tap } = await open('/pages/my/store/share')
  const asksToAuthorise = () =>
    vi.waitFor(() =>
      expect(nav.pages().at(-1)).toMatchObject({ route: 'pages/full-screen/auth', query: { platform: 'PDD' } }),
    )
  await asksToAuthorise()
  expect(screen.text()).toContain('您还没有商城信息哦~')
  await nav.back()
  await tap('设置')
  await asksToAuthorise()
})

it('saves the mall only once, and only with all required fields', async () => {
  const requests = watchRequest('/api/personalMall/saveMallConfig')
  requests()
  const { screen, tap } = await open('/pages/my/store/config')
  await vi.waitFor(() => expect(screen.find('[name=mallTitle]').exists()).toBe(true))
  const saveWith = async (mallTitle: string) => {
    await screen.get('[name=mallTitle]').setValue(mallTitle)
    await tap('确认无误保存')
  }
  await saveWith('')
  await vi.waitFor(() => expect(toastState.text).toBe('请输入商城标题'))
  await saveWith('山货小店')
  await screen.get('.form-page-buttons button').trigger('click')
  await vi.waitFor(() => expect(toastState.text).toBe('保存成功'))
  expect(requests()).toEqual([
    { mallTitle: '山货小店', customerServiceWechat: 'lizi_tongxue', qrcodeUrl: expect.stringContaining('qrcode') },
  ])

  const again = await open('/pages/my/store/config')
  await vi.waitFor(() => expect(again.screen.get<HTMLInputElement>('[name=mallTitle]').element.value).toBe('山货小店'))
  await again.screen.get('[aria-label=删除图片]').trigger('click')
  await again.tap('确认无误保存')
  await vi.waitFor(() => expect(toastState.text).toBe('请上传二维码'))
  expect(requests()).toEqual([])
})
