import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface PickerContract {
  /**
   * Lets the user choose a picture from the album or take one; browsers offer both. Resolves with the path of a JPEG of
   * moderate size, or with undefined if the user cancels or another picker is open.
   */
  pickPicture(source: 'album' | 'camera'): Promise<string | undefined>
  /**
   * Lets the user choose up to `limit` pictures from the album. Resolves with an empty list if they choose none. Large
   * pictures take seconds to process, so `onWait` is called when the user may have to wait. That is after their choice,
   * or before the album opens if it doesn't report the choice.
   */
  pickPictures(limit: number, onWait: () => void): Promise<string[]>
  /**
   * Lets the user choose an existing video, in the same way. `getVideoInfo` in `platform/files/video` returns its
   * size and a picture of it.
   */
  pickVideo(onWait: () => void): Promise<string | undefined>
}

export const { pickPicture, pickPictures, pickVideo } = lazily<PickerContract>(() =>
  inShell() ? import('./native') : import('./web'),
)
