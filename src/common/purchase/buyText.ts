import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { platformInfo } from '@/base/platforms'

const platformsByText: readonly unknown[] = ['TAOBAO', 'TIANMAO', 'TB_LIVE', 'DOUYIN']

/** On HarmonyOS these apps open no links: the user pastes a text there. */
export const offersBuyText = (allianceType: string | undefined, onHarmony: boolean): boolean =>
  onHarmony && platformsByText.includes(allianceType)

/** The app in which the buy text is pasted: Taobao shows its live goods, too. */
export const buyTextPlatform = (allianceType = '') => platformInfo[allianceType === 'TB_LIVE' ? 'TAOBAO' : allianceType]

/** What the platform's app recognises when it is pasted there. `goods`: with the user's own link. */
export function buyText(goods: GoodsItem & { price?: Yuan }): string {
  const { title, originalPrice, currentPrice, realPrice, price, convertedCode, convertedUrl } = goods
  const lines = [
    title,
    originalPrice && `原价：${originalPrice}`,
    `💸券后：${currentPrice || realPrice || price || 0}💰`,
    '--------',
    // Without a command the link is all that leads to the goods.
    convertedCode ? `💫复制${convertedCode}` : convertedUrl,
  ]
  return `${lines.filter(Boolean).join('\n')},打开【手机${buyTextPlatform(goods.allianceType)?.name ?? ''}】即可领券下单/`
}
