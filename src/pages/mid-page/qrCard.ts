import { withTimeout } from '@/base/withTimeout'
import { box, type PosterNode, qrCode, renderPoster, text } from '@/common/poster'

/** The title of a page without a name. */
export const unnamedTitle = '超级中间页'

const frame = 380
const arm = { length: 40, thickness: 8 }

/** An L-shaped line in each corner of the frame. */
const corners: PosterNode[] = (['top', 'bottom'] as const).flatMap((row) =>
  (['left', 'right'] as const).flatMap((side) => {
    const at = { [row]: 0, [side]: 0 }
    const background = '#3d3d3d'
    return [
      box({ at, width: arm.length, height: arm.thickness, background }),
      box({ at, width: arm.thickness, height: arm.length, background }),
    ]
  }),
)

/**
 * Draws a card with the QR code of a landing page's link, and resolves with its path. Rejects if that
 * takes longer than 15 seconds.
 */
export async function drawQrCard(link: string, title: string): Promise<string> {
  const card = box(
    { width: 560, height: 680, radius: 24, background: '#fff', padding: [48, 40, 40, 40], align: 'center' },
    [
      text(title, { width: 480, size: 32, lineHeight: 1.5, color: '#222', bold: 500, lines: 1, align: 'center' }),
      box({ width: frame, height: frame, margin: [40, 0, 36, 0] }, [
        ...corners,
        qrCode(link, { size: 320, at: { top: 30, left: 30 } }),
      ]),
      text('扫码获取更多信息', { width: 480, size: 26, color: '#666', align: 'center' }),
    ],
  )
  return (await withTimeout(renderPoster(card), 15_000, 'POSTER_RENDER_TIMEOUT')).path
}
