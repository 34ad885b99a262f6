import { clearPopupQueue } from '@/common/popups'
import { storage } from '@/platform/storage'
import { storePhoneInfo } from './deviceContext'

/** What the first page finds under these keys: 1 on the first start of this installation, 2 on all later ones. */
const startMarks = ['isFirst', 'isFirstAlbc']

/** The part of the launch that the first page relies on. */
export function prepareFirstPage(): void {
  storePhoneInfo()
  clearPopupQueue()
  for (const key of startMarks) storage.set(key, storage.get(key) ? 2 : 1)
}
