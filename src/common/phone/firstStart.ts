import { storage } from '@/platform/storage'

/**
 * True at the first start after an installation, until its splash pictures are closed.
 * `app/beforeFirstPage.ts` sets the stored value.
 */
export const isFirstStart = (): boolean => storage.get('isFirst') === 1
export const endFirstStart = (): void => storage.set('isFirst', 2)
