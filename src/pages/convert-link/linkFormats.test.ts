import { expect, it } from 'vitest'
import { chooseFormat, chosenCodes, defaultChoices, type LinkPlatform, linkFormats } from './linkFormats'

type Tap = [LinkPlatform, tab: number, format?: string]

it.each<[codes: number[], ...Tap[]]>([
  [[]],
  [[12], ['JD', 0, '京口令']],
  [
    [5, 12],
    ['JD', 0, '京口令'],
    ['TAOBAO', 1],
    ['TAOBAO', 1, '淘宝短链'],
  ],
  [[20], ['TAOBAO', 0, '淘金币频道']],
  [[4], ['TAOBAO', 0, '淘金币频道'], ['TAOBAO', 1]],
  [[3], ['TAOBAO', 1, '中间页短链'], ['TAOBAO', 0]],
  [[16], ['PDD', 1], ['PDD', 1, '小程序链接']],
  [
    [11, 13, 8, 19],
    ['TB_LIVE', 0, '中间页短链'],
    ['TB_ACTIVITY', 0, '淘宝短链'],
    ['PDD', 0, '普通链接'],
    ['JD', 0, 'H5短链接'],
  ],
])('requests the format codes %j', (codes, ...taps) => {
  const choices = defaultChoices()
  for (const [platform, tab, format = choices[platform].format] of taps) {
    choices[platform] = chooseFormat(linkFormats.find((row) => row.platform === platform)!, { tab, format })
  }
  expect(chosenCodes(choices)).toEqual(codes)
})
