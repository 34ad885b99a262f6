import { expect, test, vi } from 'vitest'
import * as uploads from '@/common/service/uploads'
import * as videos from '@/platform/files/video'
import * as picker from '@/platform/picker'
import { setStandIns } from '@/platform/standIns'
import { useVideoChoice } from './chooseVideo'

test.each([
  ['android', undefined, { videoLocal: 'blob:1', videoUrl: '', videoPoster: 'blob:2' }],
  [
    'ios',
    { data: { videoUrl: 'https://a/b.mp4' } },
    { videoLocal: '', videoUrl: 'https://a/b.mp4', videoPoster: /^https:\/\/a\/b.mp4\?/ },
  ],
  ['ios', undefined, { videoLocal: 'blob:1', videoUrl: '', videoPoster: 'blob:2' }],
] as const)(
  'returns a video chosen on %s when its upload responds with %j',
  async (system, reply, { videoPoster, ...fields }) => {
    setStandIns({ system, permissions: { '*': 'granted' } })
    vi.spyOn(picker, 'pickVideo').mockImplementation(async (begin) => {
      begin()
      return 'blob:1'
    })
    vi.spyOn(videos, 'getVideoInfo').mockResolvedValue({ width: 1280, height: 720, frame: 'blob:2' })
    const upload = vi.spyOn(uploads, 'uploadVideo')
    if (reply) upload.mockResolvedValue(reply as never)
    else upload.mockRejectedValue({ msg: '上传失败' })
    const video = await useVideoChoice()()
    expect(video).toMatchObject({ ...fields, videoWidth: 1280, videoHeight: 720 })
    expect(video!.videoPoster).toMatch(videoPoster)
  },
)
