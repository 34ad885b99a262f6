import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

afterEach(() => void vi.restoreAllMocks())

const path = '/api/convertLink/platformLinkConversion'
const liveText = '8$abcdefg$:// 直播间好物'

async function open(options = { signedIn: true }) {
  const converted = watchRequest<{ param: string; paramType: number }>(path)
  const screen = await openPage('/pages/platform/tb-tbzb', {}, options)
  return {
    screen,
    requests: () => converted().map(({ param, paramType }) => [param, paramType]),
    state: () => screen.get('.converter-card h2').text(),
    box: () => screen.find('textarea').element?.value,
  }
}

it('converts a text that was copied in a live room once, and ignores what the user copies in the app', async () => {
  setStandIns({ clipboard: liveText })
  const { screen, requests, state, box } = await open()
  await vi.waitFor(() => expect(state()).toBe('已转链'))
  expect([box(), standIns.clipboard]).toEqual([expect.stringMatching(/^8\$\w+\$:\/\/ CZ0001$/), ''])

  // Choosing the other form converts the original text again, not the result.
  await screen.findAll('.van-radio')[1]!.trigger('click')
  await vi.waitFor(() => expect(box()).toMatch(/^http/))
  expect(requests()).toEqual([
    [liveText, 5],
    [liveText, 5],
  ])

  await tapButton(screen, '一键复制')
  await vi.waitFor(() => expect(standIns.clipboard).toBe(box()))
  const copied = standIns.clipboard
  await nav.push('/pages/standard/index')
  await nav.back()
  await flushPromises()
  expect([requests(), standIns.clipboard]).toEqual([[], copied])

  // A text that can't be converted isn't shown as converted.
  sample.set({ failures: { [path]: { status: 502 } } })
  setStandIns({ clipboard: `${liveText}2` })
  await nav.push('/pages/standard/index')
  await nav.back()
  await vi.waitFor(() => expect(toastState.text).toContain('网络错误'))
  expect([state(), box()]).toEqual(['待转链', `${liveText}2`])
})

it('keeps the form of the text when a conversion fails, and marks a changed text as not converted', async () => {
  setStandIns({ clipboard: liveText })
  const { screen, state, box } = await open()
  await vi.waitFor(() => expect(state()).toBe('已转链'))
  const command = box()
  sample.set({ failures: { [path]: { status: 502 } } })
  await screen.findAll('.van-radio')[1]!.trigger('click')
  await vi.waitFor(() => expect(toastState.text).toContain('网络错误'))
  expect([box(), screen.findAll('.van-radio').map((each) => each.attributes('aria-checked'))]).toEqual([
    command,
    ['true', 'false'],
  ])
  await screen.get('textarea').setValue(`${liveText}3`)
  expect(state()).toBe('待转链')
})

it('does not read the clipboard of a guest', async () => {
  setStandIns({ clipboard: liveText })
  const { screen, requests } = await open({ signedIn: false })
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  expect([requests(), standIns.clipboard, screen.find('textarea').exists()]).toEqual([[], liveText, false])
})

it('shows the command for goods, and a short link to the channel', async () => {
  const { screen, requests } = await open()
  await tapButton(screen, '立即推广')
  await waitForText(screen, '复制栗舟短链')
  expect(requests()).toEqual([[expect.stringMatching(/^live\d+$/), 4]])
  await tapButton(screen, '复制栗舟短链')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(/\/sample\/s\/\d+$/))
})
