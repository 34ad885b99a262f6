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
  ['the link wherever it stands', `先看 ${goodsLink} 再买 ${goodsLink}`, `先看 ${own} 再买 ${own}`],
  ['else the first address', '看 www.b.cn/2 和 http://c.cn/3', `看 ${own} 和 http://c.cn/3`],
  ['an address up to where it ends', '领券https://b.cn/AbC1，拍2件9.9元！', `领券${own}，拍2件9.9元！`],
  ['an address that ends a sentence', '(see www.b.cn/2?a=1.)', `(see ${own}.)`],
  ['else a command between signs', '复制￥AbCd12￥打开 /x1 y2/', `复制${own}打开 /x1 y2/`],
  ['a command, not a price', '原价￥399，到手￥284.9\n复制￥AbCdEf123￥打开', `原价￥399，到手￥284.9\n复制${own}打开`],
  ['else one between slashes', '复制 /x1 y2/ 打开', `复制 ${own} 打开`],
  ['else it stands below', '手慢无', `手慢无\n${own}`],
  ['alone where there is no text', '', own],
])('the own link takes the place of %s', (_, text, result) => {
  expect(withOwnLink(text, goodsLink, own)).toBe(result)
})

const item = searchGoods({ platform: 'JD' })[0]!
const material = {
  goodsLink: `${location.origin}${item.goodsUrl}`,
  promotionMsg: `<p>好价</p>${location.origin}${item.goodsUrl}<br>手慢无`,
}

it('converts the link and leaves the rest of the text, without its markup', async () => {
  connectSession()
  signIn()
  const text = await convertMaterialText(material)
  expect(text).toMatch(/^好价\n!\w+!\n手慢无$/)
})

it.each<[string, Partial<SampleState>, string]>([
  ['offline', { offline: true }, '转链失败，请检查网络后重试'],
  ['refused', { failures: { [path]: { code: 1001, hint: '今天转得太多了' } } }, '今天转得太多了'],
  ['the platform has to be authorised', { refusedPlatforms: ['JD'] }, ''],
])('no text when %s', async (_, state, told) => {
  connectSession()
  signIn()
  hideToast()
  toastState.text = ''
  sample.set(state)
  expect(await convertMaterialText(material)).toBeUndefined()
  expect(toastState.text).toBe(told)
  if (state.refusedPlatforms) await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
})

it('no text with the link of somebody else when the answer holds none', async () => {
  vi.spyOn(convertLink, 'createConversionLink').mockResolvedValueOnce({ data: {} })
  expect([await convertMaterialText(material), toastState.text]).toEqual([undefined, '暂无链接'])
})

it('tells nothing to who has gone back meanwhile', async () => {
  connectSession()
  signIn()
  toastState.text = ''
  const text = convertMaterialText(material)
  maskedLoading()!.leave()
  expect(await text).toBeUndefined()
  expect(toastState.text).toBe('')
})
