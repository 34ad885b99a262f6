import { expect, it } from 'vitest'
import { settings } from '@/base/settings'
import { xianyuShareOptions, xianyuShareText } from './xianyuShareText'

const goods = {
  originGoodsId: '8',
  title: '九成新 相机',
  currentPrice: 99.5,
  shareEarnings: 3,
  convertedCode: '￥xy￥',
  convertedUrl: 'https://xy/1',
}

it('offers only the options that have a value', () => {
  const names = (item: object, user: object) => xianyuShareOptions(item, user).map(({ name }) => name)
  expect(names(goods, { inviteCode: 'LZ' })).toEqual(['闲鱼口令', '下单链接', '省钱提示', '下载链接', '邀请码'])
  expect(names({ shareEarnings: '0.00' }, {})).toEqual(['下载链接'])
  expect(xianyuShareOptions({}, { inviteCode: 'LZ', customInviteCode: 'LIZI' }).at(-1)?.value).toBe('【邀请码】LIZI')
})

it('puts the savings after the price and all other options below the line, and always includes the command', () => {
  const options = xianyuShareOptions(goods, {})
  const head = '【九成新 相机】\n【价格】99.5元\n'
  const command = '--------------\n【闲鱼口令】\n￥xy￥'
  expect(xianyuShareText(goods, options, [])).toBe(head + command)
  const all = options.map(({ value }) => value).reverse()
  expect(xianyuShareText(goods, options, all)).toBe(
    `${head}【下载栗舟再省】3元\n${command}\n【下单链接】\nhttps://xy/1\n【下载链接】${settings.h5Url}/#/pages/my/download`,
  )
  expect(xianyuShareText({}, options, all)).toBe('')
})
