import { initPopups } from '@/common/popups'

/** Answers whether a guide for newcomers shows. There is none yet, so the home page's popups have their turn. */
export async function tryStartHomeGuideOrPopup(): Promise<boolean> {
  await initPopups()
  return false
}
