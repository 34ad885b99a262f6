import { expect, it, vi } from 'vitest'
import * as service from '@/common/service/user'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { readInviterPrompt } from './inviterPrompt'

it('a user with an inviter sees him, and nothing to change', async () => {
  const screen = await openPage('/pages/my/inviter/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('我的邀请人邀请人绑定后不可修改'))
  expect(screen.text()).toContain('板栗姐姐您的邀请人')
  expect(screen.get('input').attributes()).toHaveProperty('readonly')
  expect(screen.text()).not.toContain('保存')
})

it('beside the code that is bound stands nobody who was found for another one', async () => {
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
  await vi.waitFor(() => expect(screen.text()).toContain('板栗姐姐邀请您加入'))
  answerLate({ data: { nickname: '别人' } })
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(screen.text()).toContain('板栗姐姐您的邀请人'))
  expect(screen.text()).not.toContain('别人')
})

it('goes on as after an answer where the inviter was bound and the answer got lost', async () => {
  sample.set({ showBindInviteCode: true, lostAnswers: ['/api/user/fillInviteCode'] })
  const screen = await openPage('/pages/my/inviter/index', {}, { signedIn: true })
  const field = await vi.waitFor(() => screen.get('input'))
  hideToast()
  await field.setValue(' LZ 7001')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(screen.text()).toContain('板栗姐姐您的邀请人'))
  await vi.waitFor(() => expect([toastState.show, toastState.text]).toEqual([true, '保存成功']))
})

it.each([
  [
    'without a switch it shows',
    { title: ' 须知 ', contentList: ['一', ' ', null, '二'], content: '三' },
    { title: '须知', lines: ['一', '二'] },
  ],
  ['blank lines leave the text', { show: true, contentList: [' '], content: '三' }, { title: '', lines: ['三'] }],
  ['switched off', { show: false, title: '须知' }, undefined],
])('the prompt: %s', (_, config, prompt) => expect(readInviterPrompt(config)).toEqual(prompt))
