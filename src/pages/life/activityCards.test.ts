import { expect, it } from 'vitest'
import { connectSession } from '@/app/session'
import { signIn } from '../../../test/openPage'
import { watchRequest } from '../../../test/watchRequest'
import { type ActivityCard, cardButtons, cardTypes, copiedText, drawnPoster } from './activityCards'

const flashBuy = { originId: '13407', title: '闪购红包' }
const link = { convertedUrl: 'https://a.example/1', convertedCode: '￥abc￥' }

it.each<[keyof typeof cardTypes, ActivityCard, string | undefined, string]>([
  ['takeout', {}, undefined, '分享赚收益 去会场'],
  ['takeout', { posterUrl: 'p' }, undefined, '分享海报 分享赚收益 去会场'],
  ['flashBuy', {}, undefined, '分享海报 分享淘口令 前往会场'],
  ['flashBuy', flashBuy, undefined, '分享海报 分享链接 前往会场'],
  ['landing', { posterUrl: 'p', allianceType: 'MEITUAN' }, 'mttg', '复制文案 前往会场 分享海报'],
  ['landing', { posterUrl: 'p', allianceType: 'TAOBAO' }, 'fzlx', '复制口令 前往会场'],
])('shows the right buttons on a card of the type %s: %o, %s', (type, card, source, names) => {
  expect(
    cardButtons(card, cardTypes[type], source)
      .map(([name]) => name)
      .join(' '),
  ).toBe(names)
})

it('links a poster to the page with the platform’s own QR code when its link is no web address', () => {
  const card = { title: '红包', coverImage: 'cover' }
  expect(drawnPoster(card, cardTypes.takeout, link).pageInfo).toEqual({
    pages: '/pages/life/kz',
    url: link.convertedUrl,
    title: '美团外卖',
  })
  const command = { convertedUrl: '复制打开美团', qrCodeUrl: 'code' }
  expect(drawnPoster(card, cardTypes.landing, command).pageInfo).toMatchObject({
    pages: '/pages/life/hb',
    qrcodeImage: 'code',
    title: '红包',
  })
})

it('returns the text of a deal, and an empty text without a link', async () => {
  expect(await copiedText('text', { title: '红包' }, link)).toBe('红包\n\n👉https://a.example/1')
  expect(await copiedText('text', { title: '红包' }, {})).toBe('')
  expect(await copiedText('convertedCode', {}, { convertedUrl: 'url' })).toBe('url')
})

it('shares the flash-buy red packet as a link to a page with its command text', async () => {
  connectSession()
  signIn()
  const shortened = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  const converted = { ...link, extraData: { link: { taobaoWord: '打开淘宝 领红包' } } }
  expect(await copiedText('convertedCode', flashBuy, converted)).toMatch(/^http\S+\/s\/\d+$/)
  const url = shortened()[0]?.url ?? ''
  expect(url).toMatch(/#\/pages\/life\/kz-tbsg\?kzCode=\w+&/)
  expect(new URLSearchParams(url.split('?')[1]).get('url')).toBe('打开淘宝 领红包')
  expect(await copiedText('convertedCode', flashBuy, link)).toBe('')
})
