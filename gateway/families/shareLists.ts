import { paths } from '@/common/service/paths'
import type { ShareListRecord } from '@/common/service/shareLists'
import { type GoodsSearchOptions, searchGoods } from '../data/goods'
import { promote } from '../data/links'
import { avatarPicture, bannerPicture } from '../data/pictures'
import { ago } from '../data/time'
import { type Fields, fail, family, forUser, paged, post } from '../family'
import { remember } from '../state'

const reason = (id: string, title: string) => ({ id, type: 'text', title })

const sampleList = (
  shareListId: number,
  listTitle: string,
  icon: string,
  options: GoodsSearchOptions,
  count = 12,
): Fields => ({
  shareListId,
  id: shareListId,
  listTitle,
  listDesc: '亲自挑选，价格都比过',
  cover: bannerPicture(icon, listTitle, 588),
  qrTitle: 'lizi_800001',
  qrImage: '/sample/qrcode/wechat-lizi.svg',
  reasons: [reason(`${shareListId}`, '这一份都是回购过的好物')],
  shareDefault: true,
  createTime: ago({ days: shareListId }),
  updateTime: ago({ days: shareListId, hours: -2 }),
  goods: searchGoods({ ...options, sort: 'sales-down' })
    .slice(0, count)
    .map((item) => ({
      ...item,
      realPrice: item.currentPrice,
      couponPrice: item.allianceType === 'VIP' ? 0 : item.couponAmount,
      estimatedMoney: item.cashbackAmount,
      showCoupon: true,
      reasonContent: item.recommendReason ?? '',
      reasons: item.recommendReason ? [reason(item.originGoodsId, item.recommendReason)] : [],
    })),
})

const official = [
  sampleList(101, '零食囤货清单', 'cookie', { category: '食品零食' }),
  sampleList(102, '换季美妆清单', 'lipstick', { category: '美妆护肤' }),
]
const own = () =>
  remember('shareLists', () => [
    sampleList(1, '宿舍好物清单', 'bed', { category: '居家日用' }),
    sampleList(2, '给猫主子的', 'cat-face', { category: '宠物用品' }),
    // This list has three pages of goods, from several platforms.
    sampleList(3, '全屋囤货一次买齐', 'shopping-bags', { platform: ['TAOBAO', 'JD', 'PDD', 'VIP'] }, 45),
  ])

const find = (id: unknown) => [...own(), ...official].find(({ shareListId }) => String(shareListId) === String(id))
const withCover = (goods: Fields) => ({ ...goods, coverImage: goods.image })
/** An overview of lists contains only the first goods of each list. */
const summary = ({ goods, ...list }: Fields): ShareListRecord => ({
  ...list,
  goodsCount: goods.length,
  userShareListGoodsList: goods.slice(0, 8).map(withCover),
})
/** People who open a list see who owns it, and copy the owner's links. */
const owner = { avatar: avatarPicture('800001'), nickname: '栗子同学', inviteCode: 'LZ8001' }
const forReaders = (goods: Fields) => {
  const { convertedCode, convertedUrl } = promote(goods.allianceType, goods.goodsUrl, owner.inviteCode)
  return { ...withCover(goods), shareLink: convertedCode ?? convertedUrl }
}

export default family({
  [post(paths.getMyShareListPage)]: forUser(({ body }) => paged(own().map(summary), body)),
  [post(paths.getOfficialShareListPage)]: ({ body }) => paged(official.map(summary), body),
  [post(paths.getShareListDetail)]: ({ body }) => {
    const list = find(body.shareListId)
    if (!list) return null
    const { goods, ...texts } = list
    return { ...texts, goodsCount: goods.length, avatar: owner.avatar, nickname: owner.nickname }
  },
  [post(paths.getShareListGoodsPage)]: ({ body }) =>
    paged((find(body.queryParams?.shareListId)?.goods ?? []).map(forReaders), body),
  [post(paths.saveShareList)]: forUser(({ body: { shareListGoodsReqDTOS: goods = [], ...texts } }) => {
    const known = own().find(({ shareListId }) => String(shareListId) === String(texts.shareListId))
    if (texts.shareListId && !known) fail(1004, '清单不存在')
    const shareListId = known?.shareListId ?? Math.max(0, ...own().map((list) => list.shareListId)) + 1
    const list = {
      ...known,
      ...texts,
      shareListId,
      id: shareListId,
      goods,
      updateTime: ago({}),
      createTime: known?.createTime ?? ago({}),
    }
    if (known) Object.assign(known, list)
    else own().unshift(list)
    return shareListId
  }),
  [post(paths.deleteShareList)]: forUser(({ body }) => {
    const place = own().findIndex(({ shareListId }) => String(shareListId) === String(body.shareListId))
    if (place >= 0) own().splice(place, 1)
  }),
})
