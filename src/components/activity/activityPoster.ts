import { platformInfo } from '@/base/platforms'
import { settings } from '@/base/settings'
import { box, type PosterNode, picture, qrCode, renderPoster, row, text } from '@/common/poster'
import type { SharedActivity } from './activityMaterial'

const lifePicture = (name: string) => `${settings.staticHost}/app/images/life/${name}.png`

/** Logos of built-in activities, by their code. All other activities show their platform's logo. */
const logos: Record<string, string | undefined> = {
  jdwm: lifePicture('jd_takeout_logo'),
  dyms: platformInfo.DOUYIN?.logo,
  fzlx: platformInfo.FEIZHU?.logo,
}

function activityPoster(info: SharedActivity): PosterNode {
  const { platformType = '', allianceType = '', coverImage, colorCode, bgColor } = info
  const cover = platformType === 'jdwm' ? lifePicture('jd_poster_bg') : coverImage
  const logo = logos[platformType] ?? platformInfo[allianceType]?.logo
  return box({ width: 750, radius: 30, background: colorCode || bgColor || '#fff' }, [
    cover && picture(cover, { required: true }),
    row({ margin: [18, 30], padding: 20, gap: 20, radius: 20, align: 'center', background: '#fff' }, [
      box({ grow: true, gap: 12, align: 'start' }, [
        logo && picture(logo, { height: 40 }),
        text(info.title, { size: 32, bold: true, lines: 1 }),
        text(info.description, { size: 26, lines: 1, color: '#666' }),
        row({ width: 220, height: 56, radius: 28, gap: 6, align: 'center', justify: 'center', background: '#f5f5f5' }, [
          picture('/static/images/common/fingerprint.png', { width: 32, height: 32 }),
          text('长按识别二维码', { size: 22, color: '#666' }),
        ]),
      ]),
      qrCode(info.href ?? '', { size: 240 }),
    ]),
  ])
}

export const drawActivityPoster = async (info: SharedActivity): Promise<string> =>
  (await renderPoster(activityPoster(info))).path
