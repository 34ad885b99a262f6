import { expect, test, vi } from 'vitest'
import { setStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

const openCentre = (query = {}) => openPage('/pages/mid-page/index', query, { signedIn: true })

// First, because the notice is cached while the app runs.
test('opens only the link when the user taps one in the text of the notice', async () => {
  const notice = {
    show: true,
    content: '<a href="https://a.example/">攻略</a>',
    Link: [{ text: '帮助', url: '/pages/my/help/index' }],
  }
  sample.set({ parameters: { 'app.settings.mid.page.top.link': notice } })
  const screen = await openCentre()
  await vi.waitFor(() => screen.get('.top-links a').trigger('click'))
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/webview/index'))
  expect(nav.pages()).toHaveLength(2)
})

test('opens a template even if the gateway sends the limits as text', async () => {
  sample.set({ numbersAsText: true })
  const screen = await openCentre()
  await vi.waitFor(() => screen.get('.template-card').trigger('click'))
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/mid-page/editor'))
})

test('finds a page and deletes it, even if the response gets lost', async () => {
  const screen = await openCentre({ tab: 1 })
  await waitForText(screen, '未命名')
  await screen.get('[type=search]').setValue(' 周末 ')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(screen.findAll('article')).toHaveLength(1))
  sample.set({ lostAnswers: ['/api/midPage/deletePage'] })
  await tapButton(screen, '删除')
  await waitForText(screen, '确认删除该单页？')
  await tapButton(screen, '确定')
  await waitForText(screen, '已删除')
  expect(screen.findAll('article')).toHaveLength(0)
})

test('does not say that a picture was saved when both sharing to WeChat moments and saving have failed', async () => {
  const screen = await openCentre({ tab: 1 })
  await vi.waitFor(() => screen.get('[aria-label=分享]').trigger('click'))
  setStandIns({ share: 'fails', album: 'refuses' })
  await tapButton(screen, '朋友圈')
  await waitForText(screen, '分享失败')
  expect(screen.text()).not.toContain('图片已保存至相册')
})
