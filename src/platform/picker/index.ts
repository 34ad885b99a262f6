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
   * `chosen` is called before that.
   */
  pickPictures(limit: number, chosen: () => void): Promise<string[]>
  /**
   * Lets the user choose a video that he has. Its size and a picture of it: `getVideoInfo` in `platform/files/video`. A phone first copies
   * it, which can take longer still.
   */
  pickVideo(chosen: () => void): Promise<string | undefined>
}

export const { pickPicture, pickPictures, pickVideo } = lazily<PickerContract>(() => (inShell() ? import('./native') : import('./web')))
