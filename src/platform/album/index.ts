import { lazily } from '../lazily'
import { inShell } from '../shell'

/** The phone's photo album. What is saved there stays, as a rule also when the app is deleted. In a browser: a download. */
export interface AlbumContract {
  /** Each takes a local path, and fails when the user or the system refuses. */
  saveImageToAlbum(path: string): Promise<void>
  saveVideoToAlbum(path: string): Promise<void>
}

export const { saveImageToAlbum, saveVideoToAlbum } = lazily<AlbumContract>(() => (inShell() ? import('./native') : import('./web')))
