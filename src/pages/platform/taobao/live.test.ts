import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'

afterEach(() => void vi.restoreAllMocks())

const path = '/api/convertLink/platformLinkConversion'
const given = '8$abcdefg$:// 直播间好物'

async function open(options = { signedIn: true }) {
  const converted = watchRequest<{ param: string; paramType: number }>(path)
  const screen = await openPage('/pages/platform/tb-tbzb', {}, options)
  return {
    screen,
    asked: () => converted().map(({ param, paramType }) => [param, paramType]),
    state: () => screen.get('.converter-card h2').text(),
    box: () => screen.find('textarea').element?.value,
    button: (name: string) => screen.findAll('button').find((each) => each.text() === name)!,
  }
}

it('takes what was copied in a live room, once, and leaves alone what the user copies here', async () => {
  setStandIns({ clipboard: given })
  const { screen, asked, state, box, button } = await open()
  await vi.waitFor(() => expect(state()).toBe('已转链'))
  expect([box(), standIns.clipboard]).toEqual([expect.stringMatching(/^8\$\w+\$:\/\/ CZ0001$/), ''])

  // In the other form, it is the given text that is converted.
  await screen.findAll('.van-radio')[1]!.trigger('click')
  await vi.waitFor(() => expect(box()).toMatch(/^http/))
  expect(asked()).toEqual([
    [given, 5],
    [given, 5],
  ])

  await button('一键复制').trigger('click')
  await vi.waitFor(() => expect(standIns.clipboard).toBe(box()))
  const copied = standIns.clipboard
  await nav.push('/pages/standard/index')
  await nav.back()
  await flushPromises()
  expect([asked(), standIns.clipboard]).toEqual([[], copied])

  // What can't be converted doesn't pass for what was.
  sample.set({ failures: { [path]: { status: 502 } } })
  setStandIns({ clipboard: `${given}2` })
  await nav.push('/pages/standard/index')
  await nav.back()
  await vi.waitFor(() => expect(toastState.text).toContain('网络错误'))
  expect([state(), box()]).toEqual(['待转链', `${given}2`])
})

it('shows the form that the text has, and says that a changed text is not converted', async () => {
  setStandIns({ clipboard: given })
  const { screen, state, box } = await open()
  await vi.waitFor(() => expect(state()).toBe('已转链'))
  const command = box()
  sample.set({ failures: { [path]: { status: 502 } } })
  await screen.findAll('.van-radio')[1]!.trigger('click')
  await vi.waitFor(() => expect(toastState.text).toContain('网络错误'))
  expect([box(), screen.findAll('.van-radio').map((each) => each.attributes('aria-checked'))]).toEqual([command, ['true', 'false']])
  await screen.get('textarea').setValue(`${given}3`)
  expect(state()).toBe('待转链')
})

it('reads nothing of a guest’s', async () => {
  setStandIns({ clipboard: given })
  const { screen, asked } = await open({ signedIn: false })
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  expect([asked(), standIns.clipboard, screen.find('textarea').exists()]).toEqual([[], given, false])
})

it('offers the command for goods, and the link to the channel', async () => {
  const { screen, asked, button } = await open()
  await vi.waitFor(() => expect(button('立即推广')).toBeDefined())
  await button('立即推广').trigger('click')
  await vi.waitFor(() => expect(screen.text()).toContain('复制栗舟短链'))
  expect(asked()).toEqual([[expect.stringMatching(/^live\d+$/), 4]])
  await button('复制栗舟短链').trigger('click')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(/\/sample\/s\/\d+$/))
})
