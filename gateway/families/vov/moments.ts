import type { MomentPreviewItem } from '@/common/service/wechatMoments'
import { momentSources, setup } from '../../data/cloudBilling'
import { searchGoods } from '../../data/goods'
import { avatarPicture } from '../../data/pictures'
import { ago } from '../../data/time'
import { family, forUser, paged } from '../../family'

/** What a source has posted recently. */
const momentPosts = () =>
  searchGoods({ sort: 'sales-down' })
    .slice(0, 24)
    .map(
      (item, place): MomentPreviewItem => ({
        avatar: avatarPicture('source0'),
        nickname: '好价精选',
        publishTime: ago({ minutes: 20 + place * 45 }),
        content: `${item.shortTitle}<br>券后${item.currentPrice}元`,
        comment: '复制评论打开App领券',
        link: item.goodsUrl,
        images: [item.image],
        allianceType: item.allianceType,
        originGoodsId: item.originGoodsId,
      }),
    )

export default family({
  'POST /api/vov/cloudConfig/queryVovWxSns': forUser(() => setup().moments),
  'POST /api/vov/cloudConfig/queryVovWxSnsTag': forUser(() =>
    ['家人', '同事', '老同学', '客户', '邻居'].map((labelName, place) => ({ labelId: place + 1, labelName })),
  ),
  'POST /api/vov/cloudConfig/syncWxSnsTag': forUser(() => null),
  'POST /api/vov/cloudConfig/wxSnsList': forUser(() => momentSources),
  'POST /api/vov/cloudConfig/updateVovWxSns': forUser(({ body }) => {
    const { bindSourceSnsId, ...changes } = body
    Object.assign(setup().moments, changes, bindSourceSnsId && { sourceWxId: bindSourceSnsId })
  }),
  'POST /api/vov/cloudConfig/updateVovWxSnsKeyword': forUser(({ body }) => {
    setup().moments.blockKeyword = body.blockKeyword
  }),
  'POST /api/vov/cloudConfig/updateVovWxSnsTag': forUser(({ body }) => {
    setup().moments.blockTags = body.blockTags
  }),
  'POST /api/vov/cloudConfig/previewWxSnsFirstAndSecond': forUser(({ body }) => paged(momentPosts(), body)),
  'POST /api/vov/cloudConfig/previewWxSnsThird': forUser(({ body }) => paged(momentPosts(), body)),
})
