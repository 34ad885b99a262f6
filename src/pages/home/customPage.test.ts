import { beforeEach, expect, it, vi } from 'vitest'
import { handedOver, resetStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import { enterVenue } from './customPage'

const conversion = '/api/convertLink/platformLinkConversion'
beforeEach(resetStandIns)

it('shares a venue and the page itself with the user’s own links', async () => {
  const screen = await openPage('/pages/home/custom-page', { id: 1, name: '品牌会场' }, { signedIn: true })
  await waitForText(screen, '分享会场')
  expect(screen.text()).toContain('品牌会场')
  await tapButton(screen.get('.buttons'), '分享会场')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(/^8\$\w+\$:\/\/ CZ0001$/))

  const shortened = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  await tapButton(screen, '分享页面')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(/\/s\/\d+$/))
  const [page, query] = shortened()[0]!.url.split('#')[1]!.split('?')
  expect(page).toBe('/pages/home/custom-page')
  expect(Object.fromEntries(new URLSearchParams(query))).toMatchObject({
    id: '1',
    name: '品牌会场',
    invite_code: 'LZ8001',
  })
})

it('reloads after the user has signed in, and keeps its modules when that fails', async () => {
  const requests = watchRequest('/api/mktPukBanner/getStoreCustomPageById')
  const screen = await openPage('/pages/home/custom-page', { id: 3 })
  await vi.waitFor(() => expect(screen.findAll('section > img')).toHaveLength(2))
  expect(screen.find('[aria-label=分享页面]').exists()).toBe(false)
  await nav.push('/pages/home/search')
  await nav.back()
  expect(requests()).toHaveLength(1)

  sample.set({ failures: { '/api/mktPukBanner/getStoreCustomPageById': 500 } })
  await nav.push('/pages/home/search')
  signIn()
  await nav.back()
  await vi.waitFor(() => expect(requests()).toHaveLength(1))
  expect(screen.findAll('section > img')).toHaveLength(2)
})

const module = { id: 1, moduleType: 0 }
const elsewhere = { type: 4, data: { link_type: 0, url: 'https://elsewhere.example/a' } }

it.each([
  ['an activity', { type: 1, params: 10 }, 'TAOBAO', 1, '&click=1'],
  ['a Taobao link', { type: 4, data: { url: 'https://a.example/sample/shop/TAOBAO/a' } }, 'TAOBAO', 2, '&long=1'],
  ['a Pinduoduo link', { type: 4, data: { url: 'https://a.example/sample/shop/PDD/a' } }, 'PDD', 1, 'pinduoduo'],
])('opens %s with the user’s own link', async (_, jump, allianceType, paramType, opened) => {
  await openPage('/pages/home/custom-page', { id: 3 }, { signedIn: true })
  const converted = watchRequest(conversion)
  await enterVenue({ ...module, ...jump })
  expect(converted()).toEqual([expect.objectContaining({ allianceType, paramType })])
  await vi.waitFor(() => expect(decodeURIComponent(handedOver[0] ?? '')).toContain(opened))
})

it('follows the picture’s jump when there is no venue link, but first asks for a missing authorisation', async () => {
  await openPage('/pages/home/custom-page', { id: 3 }, { signedIn: true })
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await enterVenue({ ...module, ...elsewhere })
  sample.set({ failures: { [conversion]: 500 } })
  await enterVenue({ ...module, ...elsewhere, allianceType: 'KUAISHOU' })
  const web = ['/pages/webview/index', expect.objectContaining({ url: 'https://elsewhere.example/a' })]
  expect(push.mock.calls).toEqual([web, web])

  push.mockClear()
  useUserStore().userInfo.jdAuth = 0
  await enterVenue({ ...module, ...elsewhere, allianceType: 'JD' })
  expect(push.mock.calls.map(([path]) => path)).toEqual(['/pages/full-screen/auth'])
})

it('opens nothing when the user goes back while the venue is loading', async () => {
  await openPage('/pages/home/custom-page', { id: 3 }, { signedIn: true })
  useUserStore().userInfo.jdAuth = 0
  await nav.push('/pages/home/custom-page', { id: 1 })
  sample.set({ delay: 300 })
  const entered = enterVenue({ ...module, type: 1, params: 12 })
  await nav.userBack()
  await entered
  await new Promise((done) => setTimeout(done, 600))
  expect(nav.pages().map(({ query }) => query.id)).toEqual(['3'])
})
