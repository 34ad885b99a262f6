import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface PickerContract {
  /**
   * Lets the user choose a picture from the album, or take one (browsers offer both), and answers the path of a JPEG of moderate size.
   * Answers nothing when he gives up, or while another choice is open.
   */
  pickPicture(source: 'album' | 'camera'): Promise<string | undefined>
  /**
   * The same from a phone's album alone, for as many as that. Nothing chosen: an empty list. Large ones take seconds until they are ready:
   * `begin` is called when the user may have to wait. That is after his choice, or before an album opens that doesn't tell of it.
   */
  pickPictures(limit: number, begin: () => void): Promise<string[]>
  /** Lets the user choose a video that he has, in the same way. Its size and a picture of it: `getVideoInfo` in `platform/files/video`. */
  pickVideo(begin: () => void): Promise<string | undefined>
}

export const { pickPicture, pickPictures, pickVideo } = lazily<PickerContract>(() => (inShell() ? import('./native') : import('./web')))
