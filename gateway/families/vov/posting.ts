import type { GoodsMaterialSummary } from '@/common/service/sourceGroups'
import { sentByWechat, sources } from '../../data/cloudBilling'
import { detailOf, findGoods } from '../../data/goods'
import { ago } from '../../data/time'
import { type Fields, fail, family, forUser } from '../../family'

/** The groups have posted about two out of three goods. */
const materials = (asked: Fields[] = []): GoodsMaterialSummary[] =>
  asked.flatMap(({ originGoodsId, allianceTypeCode }, place) => {
    const item = findGoods(originGoodsId)
    if (!item || place % 3 === 2) return []
    const room = { roomName: sources[place % sources.length]!.name, roomCount: 1 + (place % 4) }
    const text = {
      promotionMsg: `${item.shortTitle}<br>券后${item.currentPrice}元，手慢无<br>领券下单：${item.goodsUrl}`,
      goodsLink: item.goodsUrl,
      ...room,
    }
    const latestMaterial = {
      ...text,
      imageContents: detailOf(item).imageUrls.slice(0, 3),
      publishTimeDesc: `${place + 2}分钟前`,
      publishTime: ago({ minutes: place + 2 }),
    }
    return [
      {
        originGoodsId,
        allianceTypeCode,
        latestMaterial,
        latestMaterialTimeDesc: latestMaterial.publishTimeDesc,
        ...text,
      },
    ]
  })

const sent = forUser(({ body, state }) => {
  if (state.wechatOffline) fail(1008, '云设备不在线')
  sentByWechat().push(body)
})

export default family({
  'POST /api/vov/sourceGroup/createBatchMessage': sent,
  'POST /api/vov/vovGroupMaterial/createBatchMessage': sent,
  'POST /api/vov/vovGroupMaterial/createBatchCircle': sent,
  'POST /api/vov/vovGroupMaterial/batchLatestGoodsMaterials': forUser(({ body }) => materials(body.goodsList)),
  'POST /api/vov/vovGroupMaterial/copyMsg': forUser(({ body }) => ({ copyInfo: body.content ?? '' })),
  'POST /api/vov/cloudConfig/quickOrder': sent,
})
