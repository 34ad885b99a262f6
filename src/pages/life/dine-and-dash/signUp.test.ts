import { expect, it, vi } from 'vitest'
import { questions } from '@/router/dialog'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { useLifeStore } from '@/store/modules/life'
import { sample } from '../../../../gateway/state'
import { signIn } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { signupBwcPlan } from './signUp'

it.each([
  ['操作太频繁', { failures: { '/api/bwc/signup': { status: 429, code: 429, msg: '操作太频繁' } } }],
  ['报名可能已成功，请到报名记录查看', { offline: true }],
])('tells a user who has gone back from a slow sign-up how it ended: %s', async (message, state) => {
  signIn()
  useLifeStore().$patch({ locationInfo: { latitude: '23.1', longitude: '113.3' } })
  sample.set({ delay: 100, ...state })
  const sent = watchRequest('/api/bwc/signup')
  const signedUp = signupBwcPlan({ planId: 1, telephone: '13800138000', fromDetail: true })
  await vi.waitFor(() => expect(sent()).toHaveLength(1))
  maskedLoading()!.leave()
  await expect(signedUp).rejects.toBeDefined()
  await vi.waitFor(() => expect(questions[0]?.content ?? toastState.text).toBe(message))
})
