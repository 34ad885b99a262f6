import { type ShareInfo, type ShareType, shareTypes } from '@/components/share/targets'
import type { MaterialItem } from './momentRequests'

/** Converts a material into what the share panel needs. */
export function shareOf({ mode, content, shareContent, images, video }: MaterialItem): {
  type: ShareType
  info: ShareInfo
} {
  const pictures = images ?? []
  const summary = content || shareContent
  const isVideo = mode === 1 && Boolean(video)
  const pictureType = pictures.length ? shareTypes.pictures : shareTypes.text
  return {
    type: isVideo ? shareTypes.video : pictureType,
    info: {
      title: isVideo ? '视频分享' : summary,
      summary,
      images: isVideo ? [video!] : pictures,
      imageUrl: pictures[0],
      videoUrl: video,
      linkImage: '/static/images/common/logo_small.jpg',
    },
  }
}
