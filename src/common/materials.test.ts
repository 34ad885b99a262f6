import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { sentByWechat } from '../../gateway/data/cloudBilling'
import { signIn } from '../../test/openPage'
import { postToMoments, saveMaterialPictures } from './materials'
import { saveMediaToAlbum } from './phone/album'

vi.mock('./phone/album')

beforeEach(() => {
  connectSession()
  signIn()
})

it('saves all pictures that it can, and counts the others', async () => {
  vi.mocked(saveMediaToAlbum).mockImplementation(async (url) => {
    if (url === 'broken') throw new Error('Not saved')
  })
  await saveMaterialPictures(['broken', 'a', 'broken', 'b'])
  expect(toastState.text).toBe('2张保存失败')
  expect(vi.mocked(saveMediaToAlbum).mock.calls.map(([url]) => url)).toEqual(['broken', 'a', 'broken', 'b'])
  await saveMaterialPictures(['a'])
  expect(toastState.text).toBe('保存成功')
})

it('posts once, however often it is tapped before the answer is there, even after going back', async () => {
  const posting = { content: ['栗子'], imgList: [], goods: [] }
  let finish = () => {}
  const prepared = new Promise<typeof posting>((resolve) => {
    finish = () => resolve(posting)
  })
  const prepare = vi.fn(() => prepared)
  const first = postToMoments(prepare).catch((reason) => reason)
  await postToMoments(() => posting)
  await vi.waitFor(() => expect(prepare).toHaveBeenCalled())
  maskedLoading()!.leave()
  await postToMoments(() => posting)
  expect(sentByWechat()).toEqual([])
  finish()
  await first
  expect(sentByWechat()).toHaveLength(1)
  await postToMoments(() => posting)
  expect(sentByWechat()).toHaveLength(2)
})
