import type {
  MidPageBottomOption,
  MidPageMaterial,
  MidPageModule,
  MidPageModuleData,
  MidPageVenue,
} from '@/common/service/midPage'
import { activities } from './activities'
import { detailOf, type SampleGoods, searchGoods } from './goods'
import { avatarPicture, iconPicture } from './pictures'

type Piece = [id: string, data: MidPageModuleData]

const videoOf = (item: SampleGoods): MidPageModuleData => ({
  template_video_url: '/sample/video.webm',
  template_video_poster: item.image,
  template_video_width: 1280,
  template_video_height: 720,
})
const steps = ['一键复制', '打开【淘宝】', '进入详情页购买']

/** The initial content of each kind of module when the user adds it. */
export const materials: MidPageMaterial[] = [
  { id: 'goods_title', templateData: { template_title: '主商品标题' } },
  { id: 'goods_image', templateData: { template_image_list: [] } },
  {
    id: 'goods_text',
    templateData: { template_label: '券后价{券后价格}元，原价{原价格}元\n{商品标题}\n优惠券{优惠券}元' },
  },
  {
    id: 'goods_button',
    templateData: { template_button_name: '一键复制', template_button_toast: '复制成功，打开淘宝APP领取' },
  },
  { id: 'goods_leading', templateData: { template_leading: steps } },
  { id: 'goods_divider', templateData: { template_divider: '我是分割线' } },
  { id: 'chat_text', templateData: { template_label: '亲，今天的福利来啦～' } },
  { id: 'chat_image', templateData: { template_image_list: [] } },
  { id: 'chat_video', templateData: {} },
]

export const venues: MidPageVenue[] = [
  'MEITUAN_COUPON',
  'TB_SUPER_RED',
  'JD_SUPERMARKET',
  'VIP_SALE',
  'ELEME_COUPON',
].map((wanted) => {
  const { id, title, coverImage } = activities.find(({ code }) => code === wanted)!
  return {
    itemKey: String(id),
    name: title,
    coverImage: coverImage?.replace('height=360', 'height=583'),
    route: `/pages/life/transfer?id=${id}`,
    itemValue: JSON.stringify({ functionType: 1, functionId: id, functionName: title }),
  }
})

const module = (id: string, name: string, icon: string): MidPageBottomOption => ({
  source: 'module',
  id,
  name,
  iconUrl: iconPicture(icon),
})
const set = (id: string, name: string, ids: string[], pasteLink = true): MidPageBottomOption => ({
  source: 'lib',
  id,
  name,
  pasteLink,
  content: ids.map((part) => ({ source: part === 'venue' ? 'venue' : 'module', id: part })),
})
const goodsOptions = [
  module('goods_title', '标题', 'label'),
  module('goods_image', '图片', 'framed-picture'),
  module('goods_text', '文案', 'memo'),
  module('goods_button', '按钮', 'backhand-index-pointing-right'),
  module('goods_leading', '引导', 'footprints'),
  module('goods_divider', '分割线', 'scissors'),
]
const chatOptions = [
  module('chat_text', '消息', 'speech-balloon'),
  module('chat_image', '聊天图片', 'camera'),
  module('chat_video', '聊天视频', 'clapper-board'),
]
const sets = [
  set('goods_set', '+商品', ['goods_title', 'goods_image', 'goods_text', 'goods_button']),
  set('venue_set', '+商品与会场', ['goods_text', 'goods_button', 'venue']),
  set('guide_set', '+引导组合', ['goods_divider', 'goods_leading'], false),
]
export const bottomOptions = (templateType: number): MidPageBottomOption[] => [
  ...(templateType === 1 ? [...chatOptions, ...goodsOptions] : [...goodsOptions, ...chatOptions]),
  { source: 'module', id: 'chat_avatar', name: '修改头像' },
  { source: 'venue', id: 'venue', name: '+会场' },
  ...sets,
]

const goodsParts = (item: SampleGoods): Piece[] => [
  ['goods_title', { template_title: item.title.slice(0, 20) }],
  ['goods_image', { template_image_list: detailOf(item).imageUrls.slice(0, 3) }],
  [
    'goods_text',
    {
      template_label: [
        `券后价${item.currentPrice}元，原价${item.originalPrice}元`,
        item.title,
        item.couponAmount && `优惠券${item.couponAmount}元`,
      ]
        .filter(Boolean)
        .join('\n'),
    },
  ],
  [
    'goods_button',
    { template_button_name: '一键复制', template_button_copy_content: item.title, template_button_toast: '复制成功' },
  ],
]
const venuePart = ({ itemKey, name, route, coverImage }: MidPageVenue): Piece => [
  'venue',
  { venueKey: itemKey, name, route, coverImage, venueCustom: false, template_button_toast: '复制成功' },
]
const divider = (text: string): Piece => ['goods_divider', { template_divider: text }]
const leading: Piece = ['goods_leading', { template_leading: steps }]
const said = (text: string): Piece => ['chat_text', { template_label: text }]

const withCoupon = ({ couponAmount }: SampleGoods) => couponAmount > 0
const best = searchGoods({ platform: 'TAOBAO', sort: 'sales-down', filter: withCoupon })
const snacks = searchGoods({ platform: 'TAOBAO', category: '食品零食', sort: 'sales-down', filter: withCoupon })
const chat = (item: SampleGoods): Piece[] => [
  said('亲，今天的福利来啦～\n先领券，再下单，别拍错哦😀'),
  ['chat_image', { template_image_list: [item.image] }],
  said(`${item.title}\n到手价${item.currentPrice}元`),
  ['chat_video', videoOf(item)],
  said('喜欢的抓紧，库存不多了'),
]
const everyKind = (item: SampleGoods): Piece[] => [
  ...goodsParts(item),
  ['goods_image', { template_image_list: [item.image], template_image_auto_height: 1 }],
  ...chat(item),
]

interface SampleTemplate {
  id: number
  name: string
  title: string
  /** 1: a chat; 2: goods. */
  templateType: number
  cover: string
  modules: MidPageModule[]
}
const template = (id: number, name: string, title: string, templateType: number, parts: Piece[]): SampleTemplate => ({
  id,
  name,
  title,
  templateType,
  cover: `/sample/landing/${id}.svg`,
  modules: parts.map(([kind, data], place) => ({
    uid: `canvas_${id}_${place}`,
    source: kind === 'venue' ? 'venue' : 'module',
    id: kind,
    data,
  })),
})

export const templates = [
  template(1, '单品推广', '一件好物 讲清楚', 2, [...goodsParts(best[0]!), leading]),
  template(2, '群聊种草', '像聊天一样 推荐', 1, chat(snacks[0]!)),
  template(3, '单品加会场', '买好物 再领红包', 2, [
    ...goodsParts(best[1]!),
    divider('下单前先领红包'),
    venuePart(venues[0]!),
    leading,
  ]),
  template(4, '多商品推荐', '零食专场 一页买齐', 2, [
    ...snacks.slice(1, 4).flatMap((item) => [...goodsParts(item), divider('更多好物')]),
    leading,
  ]),
  template(5, '五十个模块', '超长清单 样样都有', 2, [
    venuePart(venues[1]!),
    divider('今日好物'),
    ...best.slice(0, 5).flatMap(everyKind).slice(0, 47),
    leading,
  ]),
]

export const templateAvatar = { id: 'chat_avatar', name: '修改头像', imageUrl: avatarPicture('800001') }

const unknownLines = ['今天吃什么', 'https://example.com/nothing', '满300减50 速来', '【转发】明天见', '￥0000000￥']
/**
 * Twenty lines like those that users paste. The sample knows fifteen of them, some from JD, which may
 * require an authorisation.
 */
export const pastedLines = (origin: string): string[] =>
  searchGoods({ platform: ['TAOBAO', 'JD', 'PDD'], filter: ({ title }) => !/抢光|暂不支持/.test(title) })
    .slice(0, 15)
    .flatMap(({ title, goodsUrl }, place) => [
      `${title} ${origin}${goodsUrl}`,
      ...(place % 3 ? [] : [unknownLines[place / 3]!]),
    ])
