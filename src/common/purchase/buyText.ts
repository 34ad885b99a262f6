import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { platformInfo } from '@/base/platforms'

const platformsByText: readonly unknown[] = ['TAOBAO', 'TIANMAO', 'TB_LIVE', 'DOUYIN']

/** On HarmonyOS, the apps of these platforms can't open links. The user pastes a text into them instead. */
export const offersBuyText = (allianceType: string | undefined, onHarmony: boolean): boolean =>
  onHarmony && platformsByText.includes(allianceType)

/**
 * The platform in whose app the buy text is pasted. Goods from Taobao's live rooms are also bought in the Taobao app.
 */
export const buyTextPlatform = (allianceType = '') => platformInfo[allianceType === 'TB_LIVE' ? 'TAOBAO' : allianceType]

/**
 * Returns a text that the platform's app recognises when it is pasted there. `goods` must contain the user's own link.
 */
export function buyText(goods: GoodsItem & { price?: Yuan }): string {
  const { title, originalPrice, currentPrice, realPrice, price, convertedCode, convertedUrl } = goods
  const lines = [
    title,
    originalPrice && `原价：${originalPrice}`,
    `💸券后：${currentPrice || realPrice || price || 0}💰`,
    '--------',
    // Without a command, only the link leads to the goods.
    convertedCode ? `💫复制${convertedCode}` : convertedUrl,
  ]
  return `${lines.filter(Boolean).join('\n')},打开【手机${buyTextPlatform(goods.allianceType)?.name ?? ''}】即可领券下单/`
}
