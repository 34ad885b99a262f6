import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface PickerContract {
  /**
   * Lets the user choose a picture from the album, or take one, and answers the path of a JPEG of moderate size. Answers nothing
   * when he gives up, or while another choice is open.
   */
  pickPicture(): Promise<string | undefined>
}

export const { pickPicture } = lazily<PickerContract>(() => (inShell() ? import('./native') : import('./web')))
