import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { saveMediaToAlbum } from '@/common/phone/album'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { sentByWechat } from '../../../gateway/data/cloudBilling'
import { sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import { watchRequest } from '../../../test/watchRequest'
import { postToMoments, saveMaterialPictures } from '.'

vi.mock('@/common/phone/album')

beforeEach(() => {
  connectSession()
  signIn()
})

it('saves the remaining pictures when some fail, and shows how many failed', async () => {
  vi.mocked(saveMediaToAlbum).mockImplementation(async (url) => {
    if (url === 'broken') throw new Error('Not saved')
  })
  await saveMaterialPictures(['broken', 'a', 'broken', 'b'])
  expect(toastState.text).toBe('2张保存失败')
  expect(vi.mocked(saveMediaToAlbum).mock.calls.map(([url]) => url)).toEqual(['broken', 'a', 'broken', 'b'])
  await saveMaterialPictures(['a'])
  expect(toastState.text).toBe('保存成功')
})

const posting = { content: ['栗子'], imgList: [], goods: [] }
const path = '/api/vov/cloudConfig/quickOrder'

it('posts nothing when the user goes back while the posting is being prepared', async () => {
  let finish = () => {}
  const prepare = vi.fn(
    () =>
      new Promise<typeof posting>((resolve) => {
        finish = () => resolve(posting)
      }),
  )
  const posted = postToMoments(prepare).catch(() => {})
  await vi.waitFor(() => expect(prepare).toHaveBeenCalled())
  maskedLoading()!.leave()
  await posted
  finish()
  await postToMoments(() => posting)
  expect(sentByWechat()).toHaveLength(1)
})

it('refuses a second posting until the first one has a response, even after the user went back', async () => {
  sample.set({ delay: 300 })
  const sent = watchRequest(path)
  const first = postToMoments(() => posting).catch(() => {})
  await vi.waitFor(() => expect(sent()).toHaveLength(1))
  maskedLoading()!.leave()
  await first
  await postToMoments(() => posting)
  expect(toastState.text).toBe('上一条还在发送')
  await vi.waitFor(() => expect(toastState.text).toBe('发送成功'))
  expect(sentByWechat()).toHaveLength(1)
})

it.each([
  ['a refusal', { failures: { [path]: { code: 1001, hint: '今天发得太多了' } } }, '今天发得太多了'],
  ['lost', { lostAnswers: [path] }, '可能已经发送，请先到微信查看'],
])('rejects and shows a toast when the response is %s', async (_, state, toastText) => {
  sample.set(state)
  await expect(postToMoments(() => posting)).rejects.toBeDefined()
  expect(toastState.text).toBe(toastText)
})
