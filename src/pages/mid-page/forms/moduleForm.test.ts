import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import * as activities from '@/common/service/allianceActivity'
import { applyModuleForm, moduleForm } from './moduleForm'
import { appendLine } from './recognise'
import { venueLink } from './venueLink'

beforeEach(() => void setActivePinia(createPinia()))

const item = (id: string, data: object) => ({ uid: '1', source: id === 'venue' ? 'venue' : 'module', id, data })
const venues = [
  { itemKey: 7, name: '红包', coverImage: '7.png', route: '/pages/life/transfer?id=7' },
  { itemKey: 8, name: '超市', coverImage: '8.png', route: '/pages/life/transfer?id=8' },
]

it.each([
  [{ template_leading: ['甲'] }, ['甲', '', '']],
  [{ template_leading: [] }, ['', '', '']],
  [{}, ['一键复制', '打开【淘宝】', '进入详情页购买']],
])('fills the form with the steps of %j', (data, steps) => {
  expect(moduleForm(item('goods_leading', data)).leading).toEqual(steps)
})

it("removes the previous venue's data from a custom venue, and the previous video's size from a new video", () => {
  const form = moduleForm(
    item('venue', { venueKey: 7, convertedUrl: 'https://a', venueConverted: true, allianceType: 'JD' }),
  )
  const own = applyModuleForm(
    'venue',
    { ...form, venueKey: 'custom_1', venueCustom: true, coverImage: 'own.png' },
    venues,
  )
  expect(own).toMatchObject({
    name: '自定义',
    coverImage: 'own.png',
    venueKey: '',
    convertedUrl: '',
    allianceType: '',
    venueConverted: false,
  })
  expect(applyModuleForm('venue', form, venues)).toMatchObject({ name: '红包', venueKey: 7, convertedUrl: 'https://a' })

  const video = {
    ...moduleForm(item('chat_video', { template_video_width: 1280, template_video_height: 720 })),
    videoLocal: 'blob:1',
  }
  expect(applyModuleForm('video', { ...video, videoWidth: 0, videoHeight: 0 }, [])).toMatchObject({
    template_video_width: 0,
  })
  expect(applyModuleForm('video', { ...video, videoLocal: '' }, [])).toEqual({})
})

it('removes the previous link when another venue is chosen', async () => {
  const form = moduleForm(
    item('venue', { venueKey: 7, template_button_copy_content: 'https://old', convertedUrl: 'https://old' }),
  )
  const link = venueLink(form, venues)
  link.choose(venues[1]!, false)
  vi.spyOn(activities, 'getActivityDetailV2').mockResolvedValue({ data: null } as never)
  expect(await link.prepare()).toBe(false)
  expect(form).toMatchObject({ venueKey: '8', copyContent: '', convertedUrl: '' })
})

it('adds a pasted link to a text only once', () => {
  expect(appendLine(appendLine('文案 \n', 'https://a'), 'https://a')).toBe('文案\nhttps://a')
  expect(appendLine('', 'https://a')).toBe('https://a')
})
