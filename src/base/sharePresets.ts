import type { CSSProperties } from 'vue'
import { settings } from './settings'

/** The page that a shared link opens. */
export interface SharePageInfo {
  /** The page's path, with or without a query. */
  pages: string
  /** Other fields are added to the link's query. */
  [field: string]: string | number | null | undefined
}

export interface PosterText {
  text: string
  css: CSSProperties
  /** Styles of the box behind the text. */
  bgCss?: CSSProperties
  /** Styles that position the text. */
  boxCss?: CSSProperties
}

/**
 * The texts, colours and pictures with which a channel is shared, as a card or as a poster. Pages copy a preset and add
 * their `pageInfo`. Sizes without a unit are in rpx.
 */
export interface SharePosterPreset {
  title: string
  summary: string
  /** The shared link. Empty in the presets, pages set it. */
  href: string
  bgColor: string
  /** The colour of the text line below the QR code. */
  color?: string
  posterBg: string
  /** The small picture on the card. */
  linkImage: string
  pageInfo?: SharePageInfo
  posterTexts?: PosterText[]
}

const posterBg = (path: string) => settings.staticHost + path

export const meituanTakeoutSharePreset: SharePosterPreset = {
  title: '✅美团外卖天天领红包',
  summary: '最高可领66元大红包，还有超值卡券囤起来',
  href: '',
  bgColor: '#ff005a',
  posterBg: posterBg('/app/images/life/mt_group_buy_banner.png'),
  linkImage: '/static/images/common/logo_mt.png',
}

export const meituanHotelSharePreset: SharePosterPreset = {
  title: '✅美团酒店',
  summary: '精选酒店，价格低至1折',
  href: '',
  bgColor: '#ffe3ad',
  posterBg: posterBg('/app/images/life/mt_hotel_banner.png'),
  linkImage: '/static/images/common/logo_mt.png',
}

export const feizhuSharePreset: SharePosterPreset = {
  title: '✅飞猪旅行',
  summary: '机票酒店门票天天享优惠',
  href: '',
  bgColor: '#fde1d0',
  posterBg: posterBg('/app/images/life/fz_banner.png'),
  linkImage: '/static/images/common/logo_fz.png',
}

export const tongchengSharePreset: SharePosterPreset = {
  title: '✅同程旅行',
  summary: '机票酒店门票天天享优惠',
  href: '',
  bgColor: '#acdbff',
  posterBg: posterBg('/app/images/life/tc_banner.png'),
  linkImage: '/static/images/common/logo_tc.png',
}

export const tmallGlobalSharePreset: SharePosterPreset = {
  title: '✅天猫国际福利社',
  summary: '🌎天猫国际直营，国际时尚大牌爆款3️⃣折起',
  href: '',
  bgColor: '#3B00A5',
  posterBg: posterBg('/app/images/platform/tb/bg_tmgj.png'),
  linkImage: '/static/images/platform/tb/logo_tmgj.png',
}

export const dutyFreeSharePreset: SharePosterPreset = {
  title: '✅大牌免税一站购',
  summary: '中免日上、GDF会员购，免税正品低至3折放心购！',
  href: '',
  bgColor: '#ffd8a0',
  posterBg: posterBg('/app/images/platform/zmrs/banner.png'),
  linkImage: '/static/images/common/logo_zmrs.png',
}

export const expressSharePreset: SharePosterPreset = {
  title: '✅寄件📦专享4折起优惠',
  summary: '👉支持顺风、中通、京东等，最低5元寄快递',
  href: '',
  bgColor: '#ff7a34',
  color: '#fff',
  posterBg: posterBg('/wx/images/life/express_delivery_popup_bg.png'),
  linkImage: '/static/images/common/logo_thkd.png',
}

export const taobaoLiveSharePreset: SharePosterPreset = {
  title: '淘宝直播超值专享优惠',
  summary: '超低价精选爆品',
  href: '',
  bgColor: '#FC0419',
  color: '#fff',
  posterBg: posterBg('/app/images/platform/tb/tbzb-fx.png'),
  linkImage: '/static/images/platform/tb/tbzb-logo.png',
}

export const welfareListSharePreset: SharePosterPreset = {
  title: '✅福利清单',
  summary: '全网攻略清单，清单在手，不再剁手',
  href: '',
  bgColor: '#ceffd4',
  color: '#333',
  posterBg: posterBg('/app/images/platform/tb/flqd_banner.png'),
  linkImage: '/static/images/common/logo_tb.png',
}

export const freeShipping99SharePreset: SharePosterPreset = {
  title: '✅9.9包邮',
  summary: '好物低至1元起，天天低价抢不停',
  href: '',
  bgColor: '#ffef9d',
  color: '#fff',
  posterBg: posterBg('/app/images/platform/tb/by_banner.png'),
  linkImage: '/static/images/common/logo_tb.png',
}

export const remoteFreeShippingSharePreset: SharePosterPreset = {
  title: '✅偏远包邮',
  summary: '放开买买买，偏远包邮超省心',
  href: '',
  bgColor: '#a4f8de',
  color: '#fff',
  posterBg: posterBg('/app/images/platform/tb/pyby_banner.png'),
  linkImage: '/static/images/common/logo_tb.png',
}

export const juhuasuanSharePreset: SharePosterPreset = {
  title: '✅聚划算',
  summary: '聚划算爆款精选集合',
  href: '',
  bgColor: '#c1a7ff',
  color: '#fff',
  posterBg: posterBg('/app/images/platform/tb/jhs_banner.png'),
  linkImage: '/static/images/common/logo_tb.png',
}

export const rushListSharePreset: SharePosterPreset = {
  title: '✅疯抢榜',
  summary: '超值好物，天天抢不停',
  href: '',
  bgColor: '#f6f2f7',
  color: '#333',
  posterBg: posterBg('/app/images/platform/tb/fqb_banner.png'),
  linkImage: '/static/images/common/logo_tb.png',
}

export const signInRedPacketSharePreset: SharePosterPreset = {
  title: '✅签到红包',
  summary: '红包签到特价专场',
  href: '',
  bgColor: '#ff002e',
  color: '#fff',
  posterBg: posterBg('/app/images/platform/tb/qdhb_banner.png'),
  linkImage: '/static/images/common/logo_tb.png',
}
