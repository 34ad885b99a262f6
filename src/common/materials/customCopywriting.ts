import type { GoodsItem, LinkConversionResult, Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { settings } from '@/base/settings'
import { fillTemplate } from '@/base/text'
import { withTimeout } from '@/base/withTimeout'
import { inviteCodeOf, type UserInfo } from '@/common/service/login'
import { cachedSetting } from '@/common/settings/remoteSetting'
import { useUserStore } from '@/store/modules/user'

/**
 * What the text is for. 'short': copied on the goods detail page. 'full': shared by the share page. 'materialShare': a
 * comment below a WeChat moment.
 */
export type CopywritingType = 'short' | 'full' | 'materialShare'

/** The operators' templates, by platform and type. */
export type CopywritingConfig = Partial<Record<string, Partial<Record<CopywritingType, unknown>>>>

/** A goods item, or a material that has other names for the same fields. */
type CopywritingGoods = GoodsItem & { itemTitle?: string; originPrice?: Yuan; actualPrice?: Yuan }

/** Never rejects. */
const loadCustomCopywriting = (): Promise<CopywritingConfig> => cachedSetting('app.custom.copywriting', {})

/** Returns an empty text if there is no template. */
function getCopywritingTemplate(platform = '', type: CopywritingType, config: CopywritingConfig): string {
  const isTaobao = ['TB_LIVE', 'TIANMAO'].includes(platform)
  const template = config[isTaobao ? 'TAOBAO' : platform]?.[type]
  return typeof template === 'string' ? template.trim() : ''
}

/** Returns a discount such as "3.5折". Empty unless both prices are above 0 and `after` isn't the higher one. */
export function discountText(before: unknown, after: unknown): string {
  const original = toDecimal(before)
  const current = toDecimal(after)
  if (!original?.gt(0) || !current?.gt(0) || current.gt(original)) return ''
  const tenths = current.div(original).times(100).round(0, 1)
  return tenths.gt(0) ? `${tenths.div(10).toFixed()}折` : ''
}

/**
 * The values for the names that templates contain between "#" signs. The order matters: a value may contain a later
 * name, which is then replaced, too.
 */
export function buildCopywritingVars(goods: CopywritingGoods, conversion: LinkConversionResult, user: UserInfo) {
  const title = goods.title || goods.itemTitle
  const original = goods.originalPrice ?? goods.originPrice
  const current = goods.currentPrice ?? goods.realPrice ?? goods.actualPrice
  const link = conversion.convertedUrl || goods.convertedUrl
  const command = conversion.convertedCode || goods.convertedCode
  const extra = conversion.extraData ?? goods.extraData ?? {}
  return {
    名称: title,
    短标题: goods.shortTitle || goods.itemTitle || title,
    原价: original,
    券后价: current,
    折扣价: current,
    优惠券: goods.couponAmount,
    邀请码: inviteCodeOf(user),
    自购佣金: goods.selfSave ?? goods.commissionAmount ?? goods.cashbackAmount,
    短链接: link,
    京东短网址: link,
    拼多多短网址: link,
    唯品会短网址: link,
    淘口令: command,
    抖口令: command,
    快口令: command,
    下载地址: `${settings.h5Url}/#/pages/my/download`,
    折扣: goods.discount || goods.discountRate || discountText(original, current),
    小程序: extra.miniProgram || extra.miniAppPath || extra.appletPath || extra.wxPath || extra.miniProgramPath,
    直达链接: extra.cpsLongUrl || extra.clickUrl || extra.directUrl,
  }
}
type CopywritingVars = ReturnType<typeof buildCopywritingVars>

export const fillCopywritingTemplate = (template: string, vars: CopywritingVars): string =>
  fillTemplate(template, vars, ['#', '#'])

/** The names whose values lead to the goods. */
const linkNames = [
  '短链接',
  '京东短网址',
  '拼多多短网址',
  '唯品会短网址',
  '淘口令',
  '抖口令',
  '快口令',
  '小程序',
  '直达链接',
] as const satisfies (keyof CopywritingVars)[]

/**
 * Whether the template contains link names, but none of them has a value: "复制这段 #淘口令# 领券下单" is
 * useless without a command.
 */
function lacksLink(template: string, vars: CopywritingVars): boolean {
  const named = linkNames.filter((name) => template.includes(`#${name}#`))
  return named.length > 0 && !named.some((name) => vars[name])
}

/** In ms. Sharing and copying don't wait longer for the operators' templates. */
const copywritingTimeout = 3000

/**
 * Returns the operators' text for a goods item, with all values filled in. Empty if there is no template, if it doesn't
 * load in time, or if the link that it needs is missing. The caller uses its own text then.
 */
export async function customCopywriting(
  type: CopywritingType,
  goods: CopywritingGoods,
  conversion: LinkConversionResult,
  timeout = copywritingTimeout,
): Promise<string> {
  const config = await withTimeout(loadCustomCopywriting(), timeout).catch(() => ({}))
  const template = getCopywritingTemplate(goods.allianceType, type, config)
  const vars = buildCopywritingVars(goods, conversion, useUserStore().userInfo)
  return lacksLink(template, vars) ? '' : fillCopywritingTemplate(template, vars)
}
