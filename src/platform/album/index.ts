import { lazily } from '../lazily'
import { inShell } from '../shell'

/** The phone's photo album. Files in it usually remain when the app is deleted. Browsers download the files instead. */
export interface AlbumContract {
  /** Both functions take a local path, and reject if the user or the system refuses. */
  saveImageToAlbum(path: string): Promise<void>
  saveVideoToAlbum(path: string): Promise<void>
}

export const { saveImageToAlbum, saveVideoToAlbum } = lazily<AlbumContract>(() =>
  inShell() ? import('./native') : import('./web'),
)
