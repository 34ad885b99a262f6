import type { PagePath } from '@/router'
import type { Sent } from '../lifeDeals'

interface Platform {
  /** The gateway's number for the platform. */
  value: number
  name: string
  logo: string
  /** The platform's key in a `BwcOrderLink`. */
  linkKey: 'mt' | 'elm'
  /** On this page, users get the platform's red packets. */
  redPacketPage: PagePath
}
export const meituan: Platform = {
  value: 1,
  name: '美团',
  logo: '/static/images/life/grid_2.png',
  linkKey: 'mt',
  redPacketPage: '/pages/life/mt-takeout',
}
export const flashBuy: Platform = {
  value: 2,
  name: '淘宝闪购',
  logo: '/static/images/life/tbsg.png',
  linkKey: 'elm',
  redPacketPage: '/pages/life/elm',
}
/** The gateway may still call Taobao flash-buy by its former name. */
export const formerFlashBuyName = '饿了么'

/** The platforms on which users order their meals. */
export const platforms = [meituan, flashBuy]

/** Undefined if the number is missing or unknown. */
export const platformOf = (number?: Sent): Platform | undefined =>
  platforms.find(({ value }) => value === Number(number))

/** How the gateway describes the platform of a shop or a plan. */
export interface PlatformNames {
  /** The `value` of a platform. */
  platform?: Sent
  platformName?: string | null
  platformLogo?: string | null
}
const isTbFlashBuyPlatform = ({ platform, platformName }: PlatformNames): boolean =>
  Number(platform) === flashBuy.value || Boolean(platformName?.includes(formerFlashBuyName))
export const bwcPlatformName = (item: PlatformNames): string =>
  isTbFlashBuyPlatform(item) ? flashBuy.name : (item.platformName ?? '')
export const bwcPlatformLogo = (item: PlatformNames): string =>
  isTbFlashBuyPlatform(item) ? flashBuy.logo : (item.platformLogo ?? '')
