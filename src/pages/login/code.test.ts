import { beforeEach, expect, it, vi } from 'vitest'
import * as login from '@/common/service/login'
import * as service from '@/common/service/user'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../../gateway/data/users'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

beforeEach(() => {
  useUserStore().pendingToken = newToken()
})

const open = async (skipBindInviteCode = '1') => {
  const screen = await openPage('/pages/login/code', { skipBindInviteCode })
  return { screen, field: screen.get('input') }
}

it('removes the spaces of a pasted code, shows the inviter, and continues to the page that the user wanted to open', async () => {
  useUserStore().setToPath({ url: 'pages/my/order', query: { tab: '1' }, search: 'tab=1' })
  const { screen, field } = await open('-1')
  expect(buttonOf(screen, '跳过')).toBeUndefined()
  await field.setValue(' 1234 5678 9012 3456 7890 1')
  expect(field.element.value).toBe('12345678901234567890')
  await field.setValue('LZ')
  expect(buttonOf(screen, '确认登录')!.attributes()).toHaveProperty('disabled')

  await field.setValue(' LZ 7001 ')
  await waitForText(screen, '板栗姐姐邀请您加入')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(nav.pages().at(-1)).toMatchObject({ route: 'pages/my/order', query: { tab: '1' } }))
  expect(useUserStore().isLogin).toBe(true)
})

it('shows neither an inviter nor a toast for an unknown code, and says what is wrong when the user submits it', async () => {
  const { screen, field } = await open()
  await field.setValue('LZ7001')
  await waitForText(screen, '邀请您加入')
  const lookUp = vi.spyOn(service, 'getInviterByCode')
  await field.setValue('LZ7001X')
  expect(screen.text()).not.toContain('邀请您加入')
  await vi.waitFor(() => expect(lookUp.mock.settledResults[0]?.type).toBe('rejected'))
  expect(toastState.show).toBe(false)
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: '没有找到这个邀请码，请核对后再试' }))
  expect(nav.topRoute()).toBe('pages/login/code')
})

it('skips the code without a question if there are no prompts, and returns to the login page if the login has expired', async () => {
  sample.set({ parameters: { 'app.login.inviteCode.skip.prompt': '' } })
  useUserStore().pendingToken = 'expired'
  const { screen } = await open()
  await tapButton(screen, '跳过')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
  expect(toastState.text).toBe('登录已过期，请重新登录')
})

it('returns to the login page if the profile fails to load, because the open pages may belong to another user', async () => {
  sample.set({ failures: { '/api/user/getBaseInfo': 500 } })
  useUserStore().formerUserId = '800001'
  const { screen, field } = await open()
  await field.setValue('LZ7001')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
  expect(useUserStore().isLogin).toBe(false)
})

it('does not open the login page when the user signs out before their profile has loaded', async () => {
  const read = vi.spyOn(login, 'getBaseInfo').mockImplementationOnce(async () => {
    await vi.waitUntil(() => nav.topRoute() === 'pages/home/index')
    return { data: {} } as Awaited<ReturnType<typeof login.getBaseInfo>>
  })
  const { screen, field } = await open()
  await field.setValue('LZ7001')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/index'))
  await useUserStore().logOut(true)
  await vi.waitFor(() => expect(read.mock.settledResults[0]?.type).toBe('fulfilled'))
  await nav.settled()
  expect(nav.topRoute()).toBe('pages/home/index')
})
