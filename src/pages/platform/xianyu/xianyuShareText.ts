import type { GoodsItem } from '@/base/goodsItem'
import { asSent } from '@/base/numbers'
import { settings } from '@/base/settings'
import { inviteCodeOf, type UserInfo } from '@/common/service/login'
import type { TextOption } from '@/components/share/text-card.vue'

const savings = '省钱提示'

/** The options that the user can add to the share text. The command is always part of it. */
export function xianyuShareOptions(
  { convertedCode, convertedUrl, shareEarnings }: GoodsItem,
  user: UserInfo,
): TextOption[] {
  const inviteCode = inviteCodeOf(user)
  const options = [
    { name: '闲鱼口令', value: convertedCode && `【闲鱼口令】\n${convertedCode}`, isFixed: true },
    { name: '下单链接', value: convertedUrl && `【下单链接】\n${convertedUrl}` },
    { name: savings, value: Number(shareEarnings) !== 0 && shareEarnings && `【下载栗舟再省】${shareEarnings}元` },
    { name: '下载链接', value: `【下载链接】${settings.h5Url}/#/pages/my/download` },
    { name: '邀请码', value: inviteCode && `【邀请码】${inviteCode}` },
  ]
  return options.filter((option): option is TextOption => Boolean(option.value))
}

/**
 * Returns the share text; empty without goods. The savings follow the price, all other ticked
 * options are below the line.
 */
export function xianyuShareText(
  { originGoodsId, title, currentPrice }: GoodsItem,
  options: readonly TextOption[],
  ticked: readonly string[],
): string {
  if (!originGoodsId) return ''
  const lines = [`【${title ?? ''}】`, `【价格】${asSent(currentPrice)}元`]
  const linesBelow: string[] = []
  for (const { name, value, isFixed } of options) {
    if (!isFixed && !ticked.includes(value)) continue
    if (name === savings) lines.push(value)
    else linesBelow.push(value)
  }
  return [...lines, '-'.repeat(14), linesBelow.join('\n')].join('\n')
}
