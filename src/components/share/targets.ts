import type { SharePageInfo } from '@/base/sharePresets'

/** What is shared. Pictures are web addresses or local paths. */
export interface ShareInfo {
  /** Of a web page, a text or a video. May hold markup, which nobody gets to see; so may the summary. */
  title?: string
  summary?: string
  href?: string
  /** One picture, such as a poster: used where `images` is absent, and the first choice of the album. */
  imageUrl?: string
  images?: string[]
  /** The thumbnail of a web page or a video. */
  linkImage?: string
  videoUrl?: string
  /** Goes to the clipboard as it is before pictures go to a WeChat chat. */
  copyText?: string
  /** The page that the link leads to. The panel itself doesn't read it. */
  pageInfo?: SharePageInfo
}

/** 0 web page, 1 text, 2 images, 4 video. */
export type ShareType = 0 | 1 | 2 | 4

export interface ShareTargetItem {
  name: string
  icon: string
  type: 'wx' | 'pyq' | 'qq' | 'copy' | 'more' | 'hb' | 'xc' | 'plbc' | 'dkl'
}

/** By the codes that pages list. "copy", "hb" and "dkl" are carried out by the page, on the panel's `change`. */
export const shareTargets = {
  wx: { name: '微信', icon: '/static/images/platform/wx.png', type: 'wx' },
  pyq: { name: '朋友圈', icon: '/static/images/platform/pyq.png', type: 'pyq' },
  qq: { name: 'QQ', icon: '/static/images/platform/qq.png', type: 'qq' },
  fz: { name: '复制链接', icon: '/static/images/platform/copy.png', type: 'copy' },
  qt: { name: '其他分享', icon: '/static/images/platform/more.png', type: 'more' },
  hb: { name: '海报', icon: '/static/images/platform/tp.png', type: 'hb' },
  xc: { name: '相册', icon: '/static/images/platform/tp.png', type: 'xc' },
  plbc: { name: '批量保存', icon: '/static/images/platform/tp.png', type: 'plbc' },
  dkl: { name: '抖口令', icon: '/static/images/platform/dkl.png', type: 'dkl' },
} satisfies Record<string, ShareTargetItem>

export type ShareTargetCode = keyof typeof shareTargets

/** Web pages name a target by its type or by its code. */
export const findShareTarget = (name: unknown): ShareTargetItem | undefined =>
  Object.values(shareTargets).find(({ type }) => type === name) ?? Object.entries(shareTargets).find(([code]) => code === name)?.[1]
