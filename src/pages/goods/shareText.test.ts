import { expect, test } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { settings } from '@/base/settings'
import { builtInShareText, goodsShareOptions, goodsShareText } from './shareText'

const goods: GoodsItem = {
  title: '板栗仁',
  originalPrice: 39.9,
  currentPrice: '29.9',
  shareEarnings: 1.2,
  convertedUrl: 'https://a.example/1',
  convertedCode: '8$x$://',
}
const download = `【下载链接】${settings.h5Url}/#/pages/my/download`
const line = '--------------'

test.each([
  [
    'TAOBAO',
    ['淘口令', '下载链接'],
    `🔸板栗仁\n原价：39.9元💸\n券后：29.9元💰\n${line}\n💫复制8$x$://,打开【手机淘宝】即可领券下单\n${download}`,
  ],
  [
    'JD',
    [],
    `🔸板栗仁\n【在售价】39.9元💸\n【券后价】29.9元💰\n${line}\n【下单链接】https://a.example/1\n点击链接打开页面后,即可领券下单`,
  ],
  [
    'KUAISHOU',
    ['下载链接', '显示返利'],
    `🔸板栗仁\n【快手价】39.9元💰\n${line}\n【下单链接】https://a.example/1\n8$x$://我在快手发现了一个不错的商品，赶紧抢购吧，复制整段消息，打开快手\n【下载栗舟】 下单返还1.2元\n${download}`,
  ],
  [
    'DOUYIN',
    [],
    `🔸板栗仁\n【抢购价】29.9元💰\n${line}\n8$x$://我在抖音发现了一个不错的商品，赶紧抢购吧，复制整段消息，打开抖音\n`,
  ],
  ['TIANMAO', ['邀请码'], '【邀请码】LIZI'],
])('builds the text for %s goods with the lines %j', (platform, names, text) => {
  const options = goodsShareOptions(platform, goods, { inviteCode: 'A1', customInviteCode: 'LIZI' })
  const ticked = names.map((name) => options.find((option) => option.name === name)!.value)
  expect(goodsShareText(builtInShareText(platform, goods), options, ticked)).toBe(text)
})

test('offers only lines that have a value', () => {
  const names = (platform: string, item: GoodsItem) => goodsShareOptions(platform, item, {}).map(({ name }) => name)
  expect(names('TAOBAO', goods)).toEqual(['淘口令', '下单链接', '下载链接'])
  expect(names('DOUYIN', goods)).toEqual(['下单链接', '显示返利', '下载链接'])
  expect(names('JD', { ...goods, shareEarnings: '0.00' })).toEqual(['下载链接'])
})
