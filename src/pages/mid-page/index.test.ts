import { expect, test, vi } from 'vitest'
import { setStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'

async function openCentre(query = {}) {
  const screen = await openPage('/pages/mid-page/index', query, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  return { screen, tap, isTold: (text: string) => vi.waitFor(() => expect(screen.text()).toContain(text)) }
}

// The notice is read once while the app runs.
test('a link in the notice opens alone, without the page of the first button', async () => {
  const notice = { show: true, content: '<a href="https://a.example/">攻略</a>', Link: [{ text: '帮助', url: '/pages/my/help/index' }] }
  sample.set({ parameters: { 'app.settings.mid.page.top.link': notice } })
  const { screen } = await openCentre()
  await vi.waitFor(() => screen.get('.top-links a').trigger('click'))
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/webview/index'))
  expect(nav.pages()).toHaveLength(2)
})

test('opens a template, also where the limits come as text', async () => {
  sample.set({ otherKinds: true })
  const { screen } = await openCentre()
  await vi.waitFor(() => screen.get('.template-card').trigger('click'))
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/mid-page/editor'))
})

test('finds and deletes a page, though the answer gets lost', async () => {
  const { screen, tap, isTold } = await openCentre({ tab: 1 })
  await isTold('未命名')
  await screen.get('[type=search]').setValue(' 周末 ')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(screen.findAll('article')).toHaveLength(1))
  sample.set({ lostAnswers: ['/api/midPage/deletePage'] })
  await tap('删除')
  await isTold('确认删除该单页？')
  await tap('确定')
  await isTold('已删除')
  expect(screen.findAll('article')).toHaveLength(0)
})

test('where WeChat takes no link for the moments, nothing counts as saved that wasn’t', async () => {
  const { screen, tap, isTold } = await openCentre({ tab: 1 })
  await vi.waitFor(() => screen.get('[aria-label=分享]').trigger('click'))
  setStandIns({ share: 'fails', album: 'refuses' })
  await tap('朋友圈')
  await isTold('分享失败')
  expect(screen.text()).not.toContain('图片已保存至相册')
})
