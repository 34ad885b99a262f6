import { beforeEach, expect, it, vi } from 'vitest'
import type { AllianceType } from '@/base/platforms'
import { apiClient } from '@/common/service/client'
import { setStandIns, standIns } from '@/platform/standIns'
import { hideToast, nav } from '@/router'
import { loadingState } from '@/router/loading'
import { toastState } from '@/router/toast'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

const path = '/api/convertLink/createConversionLink'
const goodsOf = (platform: AllianceType) => searchGoods({ platform })[0]!
const linkTo = (platform: AllianceType) => location.origin + goodsOf(platform).goodsUrl.replace(location.origin, '')

beforeEach(() => {
  vi.restoreAllMocks()
  hideToast()
  setStandIns({ clipboard: '' })
  signIn()
})

async function open() {
  const screen = await openPage('/pages/convert-link/index')
  return {
    screen,
    box: () => screen.find('textarea').element.value,
    async paste(text: string) {
      await screen.get('.convert-prompt').trigger('click')
      await screen.find('textarea').setValue(text)
      await tapButton(screen, '转换为我的推广链接')
    },
  }
}

it('converts a pasted text, converts it again in another format, and copies the result', async () => {
  const requests = watchRequest(path)
  const { screen, box, paste } = await open()
  expect(buttonOf(screen, '转换为我的推广链接')?.attributes('disabled')).toBeDefined()
  const text = `看看 ${linkTo('PDD')} 和 ${linkTo('TAOBAO')}`
  await paste(text)
  await waitForText(screen, '转链成功2条，失败0条')
  expect(screen.text()).toContain(goodsOf('PDD').title)
  await waitForText(screen, '淘宝超级红包')

  await tapButton(screen, '超红二合一')
  await vi.waitFor(() => expect(loadingState.show).toBe(false))
  expect(requests()).toEqual([
    { originalText: text, type: [] },
    { originalText: text, type: [15], tbSuperRed: 1 },
  ])
  await tapButton(screen, '一键复制')
  await vi.waitFor(() => expect(standIns.clipboard).toBe(box()))
  expect(box()).toContain('看看')
  expect(box()).not.toBe(text)

  // A changed text hasn't been converted yet.
  const copied = standIns.clipboard
  await screen.find('textarea').setValue(linkTo('JD'))
  expect(screen.find('h2').text()).toBe('待转链')

  // When the page opens again, it ignores a text that was copied in this app, and also an SMS code.
  await open()
  await vi.dynamicImportSettled()
  expect([requests(), standIns.clipboard]).toEqual([[], copied])
  setStandIns({ clipboard: '482913' })
  await open()
  await vi.dynamicImportSettled()
  expect([requests(), standIns.clipboard]).toEqual([[], '482913'])
})

it('shows the result of the newest text even if an older request responds later', async () => {
  const older = linkTo('PDD')
  const newer = linkTo('JD')
  setStandIns({ clipboard: newer })
  const { request } = apiClient
  let answerOlder = () => {}
  const isHeld = new Promise<void>((go) => {
    answerOlder = go
  })
  const settled = vi.fn()
  vi.spyOn(apiClient, 'request').mockImplementation(async (options) => {
    const isOlder = (options.data as { originalText?: string })?.originalText === older
    if (isOlder) await isHeld
    const reply = await request.call(apiClient, options)
    if (isOlder) settled()
    return reply as never
  })
  const screen = await openPage('/pages/convert-link/index', { link: older })
  await waitForText(screen, goodsOf('JD').title)
  expect(standIns.clipboard).toBe('')
  answerOlder()
  await vi.waitFor(() => expect(settled).toHaveBeenCalled())
  await new Promise((done) => setTimeout(done))
  expect(screen.text()).toContain(goodsOf('JD').title)
  expect(screen.text()).not.toContain(goodsOf('PDD').title)
})

it.each<[string, Parameters<typeof sample.set>[0], string, string, string]>([
  ['there is nothing to convert', {}, 'https://x.example/1', '转链失败', '转链失败'],
  ['the gateway is unreachable', { failures: { [path]: { status: 502 } } }, '', '转链失败，请检查网络后重试', '待转链'],
  ['the gateway refuses the text', { failures: { [path]: { code: 1001, msg: '太长了' } } }, '', '太长了', '待转链'],
])('shows a toast and keeps the text when %s', async (_name, state, pastedText, message, status) => {
  sample.set(state)
  const text = pastedText || linkTo('PDD')
  const { screen, box, paste } = await open()
  await paste(text)
  await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: message }))
  expect([box(), screen.find('h2').text(), loadingState.show]).toEqual([text, status, false])
})

it.each<[string, Parameters<typeof sample.set>[0]]>([
  ['fails', { failures: { [path]: 502 } }],
  ['needs an authorisation', { refusedPlatforms: ['PDD'] }],
])('restores the previous choice when the conversion to another format %s', async (_, state) => {
  const { screen, box, paste } = await open()
  await paste(linkTo('PDD'))
  await waitForText(screen, '转链成功1条')
  const chosen = () => screen.find('[role=tab][aria-selected=true]').text()
  const before = [chosen(), box()]
  sample.set(state)
  await tapButton(screen, '超红二合一')
  expect(chosen()).toBe('超红二合一')
  await vi.waitFor(() => expect([chosen(), box()]).toEqual(before))
})

it('opens the authorisation page when the platform is not authorised', async () => {
  sample.set({ refusedPlatforms: ['PDD'] })
  const { paste } = await open()
  await paste(linkTo('PDD'))
  await vi.waitFor(() =>
    expect(nav.pages().at(-1)).toMatchObject({ route: 'pages/full-screen/auth', query: { platform: 'PDD' } }),
  )
  expect(toastState.show).toBe(false)
})
