import type { GoodsItem } from '@/base/goodsItem'
import { dutyFreeSharePreset } from '@/base/sharePresets'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import type { AllianceActivity } from '@/common/service/allianceActivity'
import { query } from '@/common/service/client'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { goodsList } from '@/common/service/goodsLists'
import { whileLoading } from '@/common/taps/whileLoading'

export const queryDutyFreeActivities = () => query<AllianceActivity[] | null>('/api/roz/cdfsunrise/queryActivityList')
export const queryDutyFreeGoods = goodsList('/api/roz/cdfsunrise/querySkuScrollWaterfallGoods')
export const sharePreset = { ...dutyFreeSharePreset, pageInfo: { pages: '/pages/platform/zmrs' } }

/** The duty-free shop identifies its goods by these two ids. */
export interface DutyFreeGoods extends GoodsItem {
  externalSkuId?: string | number
  warehouseId?: string | number
}

/** Opens goods in the shop's mini program with the user's own link, because they have no detail page. */
export async function openDutyFreeGoods({
  externalSkuId,
  warehouseId,
  allianceType = 'TXYX',
}: DutyFreeGoods): Promise<void> {
  const request = { param: `${externalSkuId}_${warehouseId}`, allianceType, paramType: paramTypes.goods }
  const { data } = await whileLoading(() => platformLinkConversion(request), '请求中...')
  void openInPlatformApp({ url: data.convertedUrl, id: data.appOriginId, path: data.appPath })
}
