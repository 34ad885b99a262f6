import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import * as convertLink from '@/common/service/convertLink'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { hideToast, toastState } from '@/router/toast'
import { searchGoods } from '../../../gateway/data/goods'
import { type SampleState, sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import { convertMaterialText, withOwnLink } from './ownLinkText'

const path = '/api/convertLink/createConversionLink'
const goodsLink = 'https://a.cn/1'
const own = "8$&$'$://"

it.each([
  ['replaces every occurrence of the goods link', `先看 ${goodsLink} 再买 ${goodsLink}`, `先看 ${own} 再买 ${own}`],
  [
    'replaces the first URL when the goods link is missing',
    '看 www.b.cn/2 和 http://c.cn/3',
    `看 ${own} 和 http://c.cn/3`,
  ],
  ['keeps the Chinese text right after a URL', '领券https://b.cn/AbC1，拍2件9.9元！', `领券${own}，拍2件9.9元！`],
  ['keeps the full stop after a URL', '(see www.b.cn/2?a=1.)', `(see ${own}.)`],
  [
    'replaces a command between currency signs when there is no URL',
    '复制￥AbCd12￥打开 /x1 y2/',
    `复制${own}打开 /x1 y2/`,
  ],
  [
    'does not take a price for a command',
    '原价￥399，到手￥284.9\n复制￥AbCdEf123￥打开',
    `原价￥399，到手￥284.9\n复制${own}打开`,
  ],
  ['replaces a command between slashes', '复制 /x1 y2/ 打开', `复制 ${own} 打开`],
  ['adds the link below a text that contains none', '手慢无', `手慢无\n${own}`],
  ['returns only the link for an empty text', '', own],
])('%s', (_, text, result) => {
  expect(withOwnLink(text, goodsLink, own)).toBe(result)
})

const item = searchGoods({ platform: 'JD' })[0]!
const material = {
  goodsLink: `${location.origin}${item.goodsUrl}`,
  promotionMsg: `<p>好价</p>${location.origin}${item.goodsUrl}<br>手慢无`,
}

it('converts the link and returns the rest of the text without its markup', async () => {
  connectSession()
  signIn()
  const text = await convertMaterialText(material)
  expect(text).toMatch(/^好价\n!\w+!\n手慢无$/)
})

it.each<[string, Partial<SampleState>, string]>([
  ['the phone is offline', { offline: true }, '转链失败，请检查网络后重试'],
  [
    'the gateway refuses the request',
    { failures: { [path]: { code: 1001, hint: '今天转得太多了' } } },
    '今天转得太多了',
  ],
  ['the platform has to be authorised', { refusedPlatforms: ['JD'] }, ''],
])('returns undefined when %s', async (_, state, toastText) => {
  connectSession()
  signIn()
  hideToast()
  toastState.text = ''
  sample.set(state)
  expect(await convertMaterialText(material)).toBeUndefined()
  expect(toastState.text).toBe(toastText)
  if (state.refusedPlatforms) await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
})

it("returns undefined, not the text with someone else's link, when the response contains no link", async () => {
  vi.spyOn(convertLink, 'createConversionLink').mockResolvedValueOnce({ data: {} })
  expect([await convertMaterialText(material), toastState.text]).toEqual([undefined, '暂无链接'])
})

it('shows no toast when the user has gone back in the meantime', async () => {
  connectSession()
  signIn()
  toastState.text = ''
  const text = convertMaterialText(material)
  maskedLoading()!.leave()
  expect(await text).toBeUndefined()
  expect(toastState.text).toBe('')
})
