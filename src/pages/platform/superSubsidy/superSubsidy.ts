import { settings } from '@/base/settings'
import type { SharePosterPreset } from '@/base/sharePresets'
import { query } from '@/common/service/client'
import { type ListReply, type ListRequest, withRows } from '@/common/service/lists'
import type { ChannelList } from '../channel/channels'
import ListCjbt from './component/list-cjbt.vue'
import { type SuperSubsidyGoods, startOf } from './subsidyGoods'

const picture = (name: string) => `${settings.staticHost}/app/images/platform/${name}.png`

/** A text that is drawn over the poster's picture. */
const posterText = (text: string, top: string, left: string, fontSize: string) => ({
  text,
  css: { fontSize, fontWeight: 'bold', color: '#ff5d16', transform: 'skewX(12deg)' },
  boxCss: { top, left, transform: 'translateX(-50%)', width: 'auto' },
})
export const superSubsidySharePreset: SharePosterPreset = {
  title: '✅超级补贴',
  summary: '每日限时补贴商品，分享好友一起赚',
  href: '',
  bgColor: '#fff6e9',
  color: '#888',
  posterBg: picture('cjbt_bg'),
  linkImage: '/static/images/common/logo_small.jpg',
  pageInfo: { pages: '/pages/platform/cjbt' },
  posterTexts: [
    posterText('超级补贴', '220rpx', '6%', '76rpx'),
    {
      ...posterText('限时限量补贴商品，手慢无', '360rpx', '5%', '42rpx'),
      bgCss: { background: '#ffffff', borderRadius: '16rpx', padding: '8rpx 32rpx', transform: 'skewX(-12deg)' },
    },
  ],
}

async function querySuperSubsidyGoods({ currentPage, pageSize }: ListRequest) {
  const reply = await query<ListReply<SuperSubsidyGoods> | null>('/api/mktPukBanner/querySuperSubsidyGoods', {
    currentPage,
    pageSize,
  })
  return withRows(reply, (item) => ({
    ...item,
    rowId: `${item.activityId} ${item.originGoodsId}`,
    startsAt: startOf(item),
  }))
}

export const superSubsidy: ChannelList = {
  background: '#ff7a2e',
  isDark: true,
  load: querySuperSubsidyGoods,
  rows: ListCjbt,
  paging: { rowKey: 'rowId' },
}
export const rulesPicture = picture('cjbt_rule_new')
