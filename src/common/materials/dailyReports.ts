import type { GoodsItem } from '@/base/goodsItem'
import { copyWithLink } from '@/common/clipboard/copyText'
import { openConverted } from '@/common/jumps/openConverted'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import type { QuickOrderPayload } from '@/common/service/cloudPosting'
import { createConversionLink } from '@/common/service/convertLink'
import type { DailyReportItem, ReportLine } from '@/common/service/dailyReports'
import { whileLoading } from '@/common/taps/whileLoading'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { commandOrLink, convertMaterialGoods, postToMoments } from '.'

const goodsOfLine = ({ platformType }: DailyReportItem, { item_id }: ReportLine): GoodsItem => ({
  allianceType: platformType,
  originGoodsId: item_id,
})
const mayConvert = ({ platformType }: DailyReportItem): Promise<boolean> =>
  useUserStore().ensureAuthorised(platformType ?? '')

/** Returns the first URL in a text, which ends at the next blank. Without a URL, returns the whole text. */
export const extractCouponUrl = (text: string | null | undefined): string =>
  /https?:\/\/\S+/.exec(text ?? '')?.[0] ?? (text ?? '').trim()

/** Converts a coupon link into the user's own. Returns it unchanged if that isn't possible. */
async function convertCouponLink(url: string): Promise<string> {
  const reply = await createConversionLink({ originalText: url, type: [] }).catch(() => undefined)
  const { authInfo, successCount, failCount = 0, textUrl } = reply?.data ?? {}
  const isConverted = !authInfo?.length && (successCount || !failCount)
  return isConverted && textUrl ? textUrl : url
}

const couponOf = async ({ coupon_url }: ReportLine): Promise<string[]> => {
  const url = extractCouponUrl(coupon_url)
  return url ? [await convertCouponLink(url)] : []
}

/** Collects the texts of all lines. One line after the other, because the gateway has to convert a link for each. */
async function collectTexts(
  { content }: DailyReportItem,
  textsOf: (line: ReportLine) => Promise<string[]>,
): Promise<string[]> {
  const texts: string[] = []
  for (const line of content ?? []) texts.push(...(await textsOf(line)))
  return texts
}

/**
 * Returns the lines to copy, with the user's own links in place of lines about goods. Undefined if the platform gives
 * no link for one of them.
 */
export async function copiedLines(report: DailyReportItem): Promise<string[] | undefined> {
  let lacksLink = false
  const lines = await collectTexts(report, async (line) => {
    if (!line.item_id) return line.coupon_url ? couponOf(line) : [line.content ?? '']
    const link = commandOrLink(await convertMaterialGoods(goodsOfLine(report, line)))
    lacksLink ||= !link
    return [link]
  })
  return lacksLink ? undefined : lines
}

/**
 * Returns the report as a posting. The lines keep their texts, because the hosted WeChat converts the goods
 * that are sent with them.
 */
export async function postingOf(report: DailyReportItem): Promise<QuickOrderPayload> {
  return {
    content: await collectTexts(report, async (line) => (line.content ? [line.content] : couponOf(line))),
    imgList: report.images ?? [],
    goods: (report.content ?? []).filter(({ item_id }) => item_id).map((line) => goodsOfLine(report, line)),
  }
}

export async function buyReportGoods(report: DailyReportItem, line: ReportLine): Promise<void> {
  if (!(await mayConvert(report))) return
  openConverted(await whileLoading(() => convertMaterialGoods(goodsOfLine(report, line))))
}

export async function takeReportCoupon(report: DailyReportItem, { coupon_url }: ReportLine): Promise<void> {
  if (await mayConvert(report)) void openInPlatformApp({ url: extractCouponUrl(coupon_url) })
}

export async function copyReportText(report: DailyReportItem): Promise<void> {
  if (!(await mayConvert(report))) return
  const lines = await whileLoading(() => copiedLines(report), '请求中...')
  await copyWithLink(lines?.join('\n'), '已复制到剪切板')
}

export async function postDailyReport(report: DailyReportItem): Promise<void> {
  if (useUserStore().isLogin) await postToMoments(() => postingOf(report))
  else await nav.pushOnce('/pages/login/index')
}
