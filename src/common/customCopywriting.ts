import type { GoodsItem, LinkConversionResult, Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { settings } from '@/base/settings'
import { fillTemplate } from '@/base/text'
import { useUserStore } from '@/store/modules/user'
import { parseRemoteSetting } from './remoteSetting'
import type { UserInfo } from './service/login'
import { getByKey } from './service/systemParam'

/** "short": what the detail page copies; "full": what the share page sends; "materialShare": a comment under a moment. */
export type CopywritingType = 'short' | 'full' | 'materialShare'

/** The templates that operators wrote, by platform and use. */
export type CopywritingConfig = Partial<Record<string, Partial<Record<CopywritingType, unknown>>>>

/** A goods item, or a material that names the same things differently. */
type CopywritingGoods = GoodsItem & { itemTitle?: string; originPrice?: Yuan; actualPrice?: Yuan }

let loaded: CopywritingConfig | undefined
let loading: Promise<CopywritingConfig> | undefined

function parseCopywritingConfig(data: unknown): CopywritingConfig | undefined {
  const config = parseRemoteSetting<unknown>(data, undefined)
  // What is no JSON comes back as the text that it is.
  if (typeof config !== 'string') return config as CopywritingConfig | undefined
  console.warn('解析自定义文案配置失败:', config)
}

async function load(): Promise<CopywritingConfig> {
  try {
    loaded = parseCopywritingConfig((await getByKey('app.custom.copywriting')).data) ?? {}
  } catch (failure) {
    const { errMsg, msg } = Object(failure)
    console.warn('加载自定义文案配置失败:', errMsg ?? msg)
  }
  loading = undefined
  loaded ??= {}
  return loaded
}

/** Loads once while the app runs, also when that fails; `force` loads anew. Never fails. */
export async function loadCustomCopywriting({ force = false } = {}): Promise<CopywritingConfig> {
  if (loaded && !force) return loaded
  if (!loading || force) loading = load()
  return loading
}

/** Empty where there is none. */
export function getCopywritingTemplate(platform = '', type: CopywritingType, config = loaded): string {
  const template = config?.[['TB_LIVE', 'TIANMAO'].includes(platform) ? 'TAOBAO' : platform]?.[type]
  return typeof template === 'string' ? template.trim() : ''
}

/** "3.5折"; empty unless both prices are above 0 and the second isn't the higher one. */
function discountText(before: unknown, after: unknown): string {
  const [original, current] = [toDecimal(before), toDecimal(after)]
  if (!original?.gt(0) || !current?.gt(0) || current.gt(original)) return ''
  const tenths = current.div(original).times(100).round(0, 1)
  return tenths.gt(0) ? `${tenths.div(10).toFixed()}折` : ''
}

/** What the names between two "#" signs stand for. The order counts: a value may hold a later name. */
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
    邀请码: user.customInviteCode || user.inviteCode,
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

export const fillCopywritingTemplate = (template: string, vars: ReturnType<typeof buildCopywritingVars>): string =>
  fillTemplate(template, vars, ['#', '#'])

/** The operators' text for a goods item, filled in. Empty where they wrote none: the caller's own text holds then. */
export async function customCopywriting(type: CopywritingType, goods: CopywritingGoods, conversion: LinkConversionResult): Promise<string> {
  const template = getCopywritingTemplate(goods.allianceType, type, await loadCustomCopywriting())
  return fillCopywritingTemplate(template, buildCopywritingVars(goods, conversion, useUserStore().userInfo))
}
