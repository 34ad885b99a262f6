import { reactive } from 'vue'
import { readRemoteSetting } from '@/common/settings/remoteSetting'
import type { OrderInfo } from './orderRequests'

type Texts = Record<number, string | undefined>

/** The operators' texts that explain why an order earns nothing. */
const orderDisplayConfig = reactive({
  platformCodesShow: false,
  /** The platforms for which `invalidReasonCodeMap` applies. */
  platformCodes: [] as number[],
  invalidReasonCodeMap: {} as Texts,
  rightsProtectionStatusMap: {} as Texts,
})

interface ReasonSetting {
  platformCodesShow?: unknown
  platformCodes?: (number | string)[] | null
  /** Used if `platformCodes` is missing or empty. */
  platformList?: { code: number | string }[] | null
  invalidReasonCodeMap?: Record<string, string> | null
  rightsProtectionStatusMap?: Record<string, string> | null
}

const toNumberKeys = (texts: Record<string, string>): Texts =>
  Object.fromEntries(Object.entries(texts).map(([code, text]) => [Number(code), text]))

async function loadOrderInvalidReasonConfig(): Promise<void> {
  const setting = await readRemoteSetting<ReasonSetting>('app.order.invalid.reason.config', {})
  const { platformCodesShow, platformCodes, platformList, invalidReasonCodeMap, rightsProtectionStatusMap } = setting
  if (typeof platformCodesShow === 'boolean') orderDisplayConfig.platformCodesShow = platformCodesShow
  const codes = platformCodes?.length ? platformCodes : platformList?.map(({ code }) => code)
  if (codes?.length) orderDisplayConfig.platformCodes = codes.map(Number)
  if (invalidReasonCodeMap) orderDisplayConfig.invalidReasonCodeMap = toNumberKeys(invalidReasonCodeMap)
  if (rightsProtectionStatusMap) orderDisplayConfig.rightsProtectionStatusMap = toNumberKeys(rightsProtectionStatusMap)
}

let orderDisplayConfigPromise: Promise<void> | undefined
/** Loads the texts once while the app is running. If that fails, it isn't tried again, and orders show no reason. */
export const prepareInvalidReasons = (): Promise<void> => {
  orderDisplayConfigPromise ??= loadOrderInvalidReasonConfig().catch(() => {})
  return orderDisplayConfigPromise
}

/** Returns why an order earns nothing or less. Empty if there is no text for it. */
export function orderInvalidReasonText({
  allianceTypeCode,
  invalidReasonCode,
  rightsProtectionStatus,
}: OrderInfo): string {
  const { platformCodesShow, platformCodes, invalidReasonCodeMap, rightsProtectionStatusMap } = orderDisplayConfig
  const isExplained = platformCodesShow && platformCodes.includes(Number(allianceTypeCode))
  const reason = isExplained && invalidReasonCodeMap[invalidReasonCode ?? -1]
  return reason || rightsProtectionStatusMap[rightsProtectionStatus ?? -1] || ''
}
