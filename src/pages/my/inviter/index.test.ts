import { expect, it, vi } from 'vitest'
import * as service from '@/common/service/user'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { readInviterPrompt } from './inviterPrompt'

it('shows the inviter and a read-only field when the user already has an inviter', async () => {
  const screen = await openPage('/pages/my/inviter/index', {}, { signedIn: true })
  await waitForText(screen, '我的邀请人邀请人绑定后不可修改')
  expect(screen.text()).toContain('板栗姐姐您的邀请人')
  expect(screen.get('input').attributes()).toHaveProperty('readonly')
  expect(screen.text()).not.toContain('保存')
})

it('ignores a late result for an earlier code when another code has been saved', async () => {
  sample.set({ showBindInviteCode: true })
  let answerLate = (_: unknown): void => {}
  const lookUp = vi.spyOn(service, 'getInviterByCode').mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve as typeof answerLate
    }),
  )
  await nav.relaunch('/pages/home/index')
  const screen = await openPage('/pages/my/inviter/index', {}, { signedIn: true })
  const field = await vi.waitFor(() => screen.get('input'))
  await field.setValue('LZ10001')
  await vi.waitFor(() => expect(lookUp).toHaveBeenCalled())
  await field.setValue('LZ7001')
  await waitForText(screen, '板栗姐姐邀请您加入')
  answerLate({ data: { nickname: '别人' } })
  await screen.get('form').trigger('submit')
  await waitForText(screen, '板栗姐姐您的邀请人')
  expect(screen.text()).not.toContain('别人')
})

it('reports success when the inviter was saved but the response was lost', async () => {
  sample.set({ showBindInviteCode: true, lostAnswers: ['/api/user/fillInviteCode'] })
  const screen = await openPage('/pages/my/inviter/index', {}, { signedIn: true })
  const field = await vi.waitFor(() => screen.get('input'))
  hideToast()
  await field.setValue(' LZ 7001')
  await screen.get('form').trigger('submit')
  await waitForText(screen, '板栗姐姐您的邀请人')
  await vi.waitFor(() => expect([toastState.show, toastState.text]).toEqual([true, '保存成功']))
})

it.each([
  [
    'returns the prompt if `show` is not set',
    { title: ' 须知 ', contentList: ['一', ' ', null, '二'], content: '三' },
    { title: '须知', lines: ['一', '二'] },
  ],
  [
    'uses `content` if all lines are blank',
    { show: true, contentList: [' '], content: '三' },
    { title: '', lines: ['三'] },
  ],
  ['returns undefined if `show` is false', { show: false, title: '须知' }, undefined],
])('%s', (_, config, prompt) => expect(readInviterPrompt(config)).toEqual(prompt))
