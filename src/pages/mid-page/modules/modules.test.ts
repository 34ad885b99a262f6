import { expect, it } from 'vitest'
import { createEditorModule, fillTemplateText } from './newModule'
import { extractUploadUrl } from './uploadReply'
import { getTemplateVideoPoster, listLocalVideoModules, videoBoxSize } from './video'

const goods = { title: '淘口令牌T恤 $&', currentPrice: 9.9, originalPrice: 19.9, couponAmount: 0 }

it.each([
  [
    'removes the coupon if the goods have none',
    '券后价{券后价格}元，原价{原价格}元\n{商品标题}\n优惠券{优惠券}元',
    goods,
    '',
    '券后价9.9元，原价19.9元\n淘口令牌T恤 $&',
  ],
  [
    'removes a line with prices that are missing',
    '商品标题\n券后价{券后价格}元 原价{原价格}元\n淘口令',
    { title: 'T' },
    'L',
    'T\nL',
  ],
  ['adds a link without a placeholder at the end', '商品标题', { title: 'T' }, 'L', 'T\nL'],
])('fillTemplateText %s', (_, template, item, link, filled) => {
  expect(fillTemplateText(template, item, link)).toBe(filled)
})

it('creates a venue module from the first venue with a picture', () => {
  const option = { source: 'venue', id: 'venue' } as const
  const venues = [
    { itemKey: 1, name: '甲' },
    { itemKey: 2, name: '乙', coverImage: 'b.png' },
  ]
  expect(createEditorModule(option, [], venues).data).toMatchObject({ venueKey: 2, template_button_toast: '复制成功' })
  expect(createEditorModule(option, [], venues.slice(0, 1)).data).toMatchObject({ venueKey: 1 })
})

it.each([
  [1280, 720, 400, 225],
  [720, 1280, 225, 400],
  [400, 4000, 40, 400],
  [1000, 300, 400, 120],
  [0, 720, 192, 192],
])('shows a video of %i × %i as %i × %i', (template_video_width, template_video_height, width, height) => {
  expect(videoBoxSize({ template_video_width, template_video_height })).toEqual({ width, height })
})

it('finds the videos that have not been uploaded yet, and the posters of uploaded ones', () => {
  const video = (uid: string, data: object) => ({ uid, source: 'module', id: 'chat_video', data })
  const local = video('1', { template_video_local: 'blob:1' })
  const uploaded = video('2', { template_video_local: 'blob:2', template_video_url: 'HTTPS://a/b.mp4?c=1' })
  expect(listLocalVideoModules([local, uploaded, video('3', { template_video_local: 'https://a/b' })])).toEqual([local])
  expect(getTemplateVideoPoster(uploaded.data)).toBe(
    'HTTPS://a/b.mp4?c=1&x-oss-process=video/snapshot,t_1000,f_jpg,m_fast',
  )
})

it.each([
  ['the usual field', { data: { imageUrl: 'a' } }, 'imageUrl', 'a'],
  ['a field with another name in JSON text', '{"data":"{\\"data\\":{\\"fileUrl\\":\\"a\\"}}"}', 'imageUrl', 'a'],
  ['the data itself', { data: 'https://a' }, 'videoUrl', 'https://a'],
  ['a response without an id, as an empty text', { data: 'saved' }, 'id', ''],
] as const)('reads the result of an upload from %s', (_, reply, key, found) => {
  expect(extractUploadUrl(reply, key)).toBe(found)
})
