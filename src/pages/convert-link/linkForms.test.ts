import { expect, it } from 'vitest'
import { chooseForm, chosenCodes, defaultChoices, type LinkPlatform, linkForms } from './linkForms'

type Tap = [LinkPlatform, tab: number, form?: string]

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
])('requests the form codes %j', (codes, ...taps) => {
  const choices = defaultChoices()
  for (const [platform, tab, form = choices[platform].form] of taps) {
    choices[platform] = chooseForm(linkForms.find((row) => row.platform === platform)!, { tab, form })
  }
  expect(chosenCodes(choices)).toEqual(codes)
})
