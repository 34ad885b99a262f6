import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface AlbumContract {
  /** Answers the saved file's path where the system tells it. Fails when the user or the system refuses. */
  saveImageToAlbum(path: string): Promise<string | undefined>
  saveVideoToAlbum(path: string): Promise<string | undefined>
}

export const { saveImageToAlbum, saveVideoToAlbum } = lazily<AlbumContract>(() => (inShell() ? import('./native') : import('./web')))
