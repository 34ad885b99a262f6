import type { LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { remember } from '../state'
import { chance } from './chance'
import { findGoods, type SampleGoods } from './goods'
import { qrCodeTo } from './pictures'

/** The format of each platform's command text. The platform's app recognises it when the user pastes it there. */
const commands: Partial<Record<AllianceType, (code: string) => string>> = {
  TAOBAO: (code) => `8$${code}$:// CZ0001`,
  TIANMAO: (code) => `8$${code}$:// CZ0001`,
  TB_LIVE: (code) => `8$${code}$:// CZ0001`,
  ELEME: (code) => `8$${code}$:// CZ0001`,
  JD: (code) => `!${code}!`,
  DOUYIN: (code) => `3.07 ${code}:/ 复制打开抖音`,
  KUAISHOU: (code) => `#${code}# 打开快手`,
  XY: (code) => `￥${code}￥ 打开闲鱼`,
}
const letters = [...'ABCDEFGHJKMNPQRSTUVWXYZabcdefghijkmnpqrstuvwxyz23456789']

const linkOf = (allianceType: AllianceType, page: string, inviteCode: string): LinkConversionResult => {
  const { pick } = chance(page + inviteCode)
  const code = Array.from({ length: 11 }, () => pick(letters)).join('')
  const convertedUrl = `${page}?u=${inviteCode}`
  const convertedCode = commands[allianceType]?.(code)
  const deep = (scheme: string) => `${scheme}?url=${encodeURIComponent(convertedUrl)}`
  switch (allianceType) {
    case 'TAOBAO':
    case 'TIANMAO':
    case 'TB_LIVE':
      return {
        convertedUrl,
        convertedCode,
        extraData: { cpsLongUrl: `${convertedUrl}&long=1`, clickUrl: `${convertedUrl}&click=1` },
      }
    case 'JD':
      return { convertedUrl, convertedCode, jdCommand: convertedCode }
    case 'PDD':
      return {
        convertedUrl,
        schemeUrl: deep('pinduoduo://goods'),
        extraData: { miniProgramPath: `/package/goods?code=${code}` },
      }
    case 'XY':
      return { convertedUrl, convertedCode, schemeUrl: deep('xianyu://goods') }
    case 'VIP':
      return { convertedUrl, schemeUrl: deep('vipshop://goods') }
    case 'DOUYIN':
      return {
        convertedUrl,
        convertedCode,
        schemeUrl: deep('snssdk1128://goods'),
        appOriginId: 'gh_douyin_sample',
        appPath: `pages/goods?code=${code}`,
        qrCodeUrl: qrCodeTo(convertedUrl),
        extraData: { share_link: `${convertedUrl}&share=1`, miniAppPath: `pages/goods?code=${code}` },
      }
    case 'KUAISHOU':
    case 'TXYX':
    case 'MEITUAN':
    case 'ELEME':
    case 'DIDI':
      return {
        convertedUrl,
        convertedCode,
        ...(allianceType === 'ELEME' && {
          extraData: {
            link: {
              fullTaobaoWord: `复制${convertedCode} 打开淘宝领红包`,
              taobaoWord: convertedCode,
              h5Url: convertedUrl,
            },
          },
        }),
        appOriginId: `gh_${allianceType.toLowerCase()}_sample`,
        appPath: `pages/index?code=${code}`,
        qrCodeUrl: qrCodeTo(convertedUrl),
      }
    default:
      return { convertedUrl }
  }
}

const issued = () => remember('commands', () => new Map<string, string>())

/** Returns the user's own promotion link for a page of a platform. */
export const promote = (allianceType: AllianceType, page: string, inviteCode: string): LinkConversionResult => {
  const link = linkOf(allianceType, page, inviteCode)
  if (link.convertedCode) issued().set(link.convertedCode, page)
  return link
}

const webLinks = /https?:\/\/[^\s<>(){}|\\^]+/g

/** Finds web links and previously issued command texts in a text, each with the goods to which it leads, if any. */
export const linksIn = (text: string): { link: string; item?: SampleGoods }[] => [
  ...[...text.matchAll(webLinks)].map(([link]) => ({ link, item: findGoods(link) })),
  ...[...issued()]
    .filter(([command]) => text.includes(command))
    .map(([link, page]) => ({ link, item: findGoods(page) })),
]
