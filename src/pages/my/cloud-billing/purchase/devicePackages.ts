import type { Yuan } from '@/base/goodsItem'
import { discountText } from '@/common/materials/customCopywriting'
import { get, query } from '@/common/service/client'

/** An offer to rent one or more devices for a certain time. */
export interface DevicePackage {
  id: number | string
  packageType?: number
  packageName?: string
  monthCount?: number
  /** The price to pay. */
  actualPrice: Yuan
  originalPrice?: Yuan
  packageDesc?: string
  deviceCount?: number
  sortOrder?: number
}

const typeNames: Readonly<Record<string, string>> = { 1: '试用套餐', 2: '月付套餐', 3: '季付套餐', 4: '年付套餐' }
export const packageType = ({ packageType: type }: DevicePackage): string => typeNames[String(type)] ?? 'duv套餐'
export const packageName = ({ packageName: name, monthCount }: DevicePackage): string =>
  name || `${monthCount ?? 0}个月套餐`
export const packageNote = ({ packageDesc, deviceCount }: DevicePackage): string =>
  packageDesc || `${deviceCount ?? 1}台设备可用`
/** For example "6.6折". Empty if there is no discount. */
export function packageDiscount({ originalPrice, actualPrice }: DevicePackage): string {
  const discount = discountText(originalPrice, actualPrice)
  return discount === '10折' ? '' : discount
}

export const sortPackages = (packages: readonly DevicePackage[]): DevicePackage[] =>
  [...packages].sort((one, other) => Number(one.sortOrder ?? 0) - Number(other.sortOrder ?? 0))

export async function getPackageList(): Promise<DevicePackage[]> {
  const { data } = await get<DevicePackage[] | DevicePackage | null>('/api/vov/multiDevice/getPackageList')
  if (Array.isArray(data)) return sortPackages(data)
  return data ? [data] : []
}

/** The amount to pay. Undefined if the gateway sends none, because that doesn't mean that the package is free. */
export async function queryOrderPrice(body: { packageId: number; orderType: 0 | 1 }): Promise<number | undefined> {
  const { data } = await query<{ payAmount?: number | string | null } | null>(
    '/api/lzv/vov/order/queryOrderPrice',
    body,
  )
  const amount = data?.payAmount
  if (amount === undefined || amount === null || String(amount).trim() === '') return undefined
  return Number(amount) >= 0 ? Number(amount) : undefined
}
