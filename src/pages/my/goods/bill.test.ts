import { expect, test, vi } from 'vitest'
import { renderPoster } from '@/common/poster'
import { standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

vi.mock('@/common/poster', async (original) => ({
  ...(await original<typeof import('@/common/poster')>()),
  renderPoster: vi.fn(),
}))

async function share() {
  const screen = await openPage('/pages/my/goods/bill', {}, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  await tap('分享')
  return { screen, tap }
}

test('shares an official list with its link', async () => {
  vi.mocked(renderPoster).mockResolvedValue({ path: 'blob:poster', failedPictures: [] })
  const links = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  const { tap } = await share()
  await tap('复制文案')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(/换季美妆清单[\s\S]*https?:/))
  expect(links().map(({ url }) => url)).toEqual([
    expect.stringMatching(/#\/pages\/my\/goods\/share-detail\?kzCode=\w+&id=102$/),
  ])
})

test('shows a toast when the poster can’t be drawn', async () => {
  vi.mocked(renderPoster).mockRejectedValue(new Error('broken'))
  const { screen } = await share()
  await waitForText(screen, '分享链接生成失败')
  expect(screen.text()).not.toContain('复制文案')
})

test('opens the authorisation page of the first missing platform instead of sharing', async () => {
  sample.set({ refusedPlatforms: ['PDD', 'JD'] })
  await share()
  await vi.waitFor(() =>
    expect(nav.pages().at(-1)).toMatchObject({ route: 'pages/full-screen/auth', query: { platform: 'PDD' } }),
  )
})
