import type { GoodsItem } from '@/base/goodsItem'
import { asSent } from '@/base/numbers'
import { settings } from '@/base/settings'
import { inviteCodeOf, type UserInfo } from '@/common/service/login'

/** A line that the user can add to the text. */
export interface GoodsShareOption {
  name: string
  value: string
}

const isTaobao = (platform: string): boolean => platform === 'TAOBAO' || platform === 'TB_LIVE'

export function goodsShareOptions(
  platform: string,
  { convertedCode, convertedUrl, shareEarnings }: GoodsItem,
  user: UserInfo,
): GoodsShareOption[] {
  const inviteCode = inviteCodeOf(user)
  const command = isTaobao(platform) && convertedCode
  const link = (isTaobao(platform) || platform === 'DOUYIN') && convertedUrl
  const rebate = !isTaobao(platform) && Number(shareEarnings) !== 0 && shareEarnings
  return [
    { name: '淘口令', value: command && `💫复制${command},打开【手机淘宝】即可领券下单` },
    { name: '下单链接', value: link && `【下单链接】${link}` },
    { name: '显示返利', value: rebate && `【下载栗舟】 下单返还${rebate}元` },
    { name: '下载链接', value: `【下载链接】${settings.h5Url}/#/pages/my/download` },
    { name: '邀请码', value: inviteCode && `【邀请码】${inviteCode}` },
  ].filter((option): option is GoodsShareOption => !!option.value)
}

/** The line that leads to the goods. Only Taobao and Douyin offer one, because there the built-in text has no link. */
export const neededOption = (options: readonly GoodsShareOption[]): GoodsShareOption | undefined =>
  options.find(({ name }) => name === '淘口令' || name === '下单链接')

/** The button that copies only the command or the link. There is none for platforms without either. */
export function copyButtonOf(
  platform: string,
  { allianceType, convertedCode, convertedUrl }: GoodsItem,
): { name: string; value?: string } | undefined {
  // The page of Taobao goods may have been opened with another platform's code, so the goods' own record decides.
  if (allianceType && isTaobao(allianceType)) return { name: '复制淘口令', value: convertedCode }
  if (['JD', 'PDD', 'VIP', 'SUNING'].includes(platform)) return { name: '仅复制下单地址', value: convertedUrl }
  if (platform === 'DOUYIN') return { name: '仅复制抖口令', value: convertedCode }
  if (platform === 'KUAISHOU') return { name: '仅复制快口令', value: convertedCode }
}

const separator = '-'.repeat(14)
/** What a platform calls its price before and after the discount. */
const priceNames: Partial<Record<string, [string, string]>> = {
  JD: ['【在售价】', '【券后价】'],
  PDD: ['【原价】', '【券后价】'],
  VIP: ['【在售价】', '【折扣价】'],
  SUNING: ['【在售价】', '【券后价】'],
}

/** The text to share if operators haven't written one. It is empty for platforms without a built-in text. */
export function builtInShareText(platform: string, goods: GoodsItem): string {
  const { convertedUrl, convertedCode: code } = goods
  const title = `🔸${goods.title ?? ''}`
  const [original, current] = [asSent(goods.originalPrice), asSent(goods.currentPrice)]
  const link = `【下单链接】${convertedUrl ?? ''}`
  const command = (text: string) => (code ? [code + text] : [])

  if (isTaobao(platform)) return [title, `原价：${original}元💸`, `券后：${current}元💰`, separator].join('\n')
  if (platform === 'KUAISHOU')
    return [
      title,
      `【快手价】${original}元💰`,
      separator,
      link,
      ...command('我在快手发现了一个不错的商品，赶紧抢购吧，复制整段消息，打开快手'),
      '',
    ].join('\n')
  if (platform === 'DOUYIN')
    return [
      title,
      `【抢购价】${current}元💰`,
      separator,
      ...command('我在抖音发现了一个不错的商品，赶紧抢购吧，复制整段消息，打开抖音'),
      '',
    ].join('\n')
  const names = priceNames[platform]
  if (!names) return ''
  const prices = [`${names[0]}${original}元💸`, `${names[1]}${current}元💰`]
  return [title, ...prices, separator, link, '点击链接打开页面后,即可领券下单'].join('\n')
}

/** Adds the ticked lines in the order in which they are offered. Ticked lines that are no longer offered come last. */
export function goodsShareText(base: string, options: readonly GoodsShareOption[], ticked: readonly string[]): string {
  const offered = options.map(({ value }) => value).filter((value) => ticked.includes(value))
  const lines = [...new Set([...offered, ...ticked])].filter(Boolean).join('\n')
  return base && lines ? `${base.replace(/\n+$/, '')}\n${lines}` : base || lines
}
