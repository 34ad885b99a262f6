import { afterEach, expect, test, vi } from 'vitest'
import { handedOver, resetStandIns, setStandIns } from '@/platform/standIns'
import { previewState } from '@/router/picturePreview'
import { previewImages } from './previewImages'

afterEach(resetStandIns)

test.each([200, 'fails'] as const)('saves the picture on a long press (download: %s)', async (download) => {
  setStandIns({ download })
  const url = `${location.origin}/app/images/life/fz_banner.png`
  previewImages(['/a.png', url], 1)
  expect(previewState).toMatchObject({ show: true, start: 1, menu: ['保存图片'] })
  previewState.onMenu?.(0, url)
  await vi.waitFor(() => expect(handedOver).toHaveLength(1))
})
