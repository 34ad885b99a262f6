import type { SharePageInfo } from '@/base/sharePresets'

/** The content to share. Pictures are URLs or local paths. */
export interface ShareInfo {
  /**
   * The title of a web page, text or video. It may contain markup, like the summary. The markup
   * is removed before sharing.
   */
  title?: string
  summary?: string
  href?: string
  /**
   * A single picture, such as a poster. The album and other apps get it instead of `images`, WeChat and QQ
   * only if `images` is missing.
   */
  imageUrl?: string
  images?: string[]
  /** The thumbnail of a web page or a video. */
  linkImage?: string
  videoUrl?: string
  /** Copied to the clipboard unchanged before pictures are shared to a WeChat chat. */
  copyText?: string
  /** The page that the link leads to. The share panel itself doesn't use it. */
  pageInfo?: SharePageInfo
}

export const shareTypes = { webPage: 0, text: 1, pictures: 2, video: 4 } as const
export type ShareType = (typeof shareTypes)[keyof typeof shareTypes]

export interface ShareTargetItem {
  name: string
  icon: string
  type: 'wx' | 'pyq' | 'qq' | 'copy' | 'more' | 'hb' | 'xc' | 'plbc' | 'dkl'
}

/**
 * The targets by the codes that pages pass to the panel. The page itself handles "copy", "hb" and "dkl" when
 * the panel emits `change`.
 */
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

/** Finds a target by its type or its code, because web pages use either. */
export const findShareTarget = (name: unknown): ShareTargetItem | undefined =>
  Object.values(shareTargets).find(({ type }) => type === name) ??
  Object.entries(shareTargets).find(([code]) => code === name)?.[1]
