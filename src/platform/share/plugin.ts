import { registerPlugin } from '@capacitor/core'

/** Implemented in native/, for Android alone. */
export interface ImageSharePlugin {
  /**
   * Sends "android.intent.action.SEND_MULTIPLE" of the type "image/*" as a new task to exactly this component. `paths` are
   * "file://" addresses; the receiver gets them as content addresses that it may read.
   * `chooserTitle`: start through a chooser with this title; absent: directly. Rejects when the app is missing.
   */
  shareImages(options: { paths: string[]; packageName: string; className: string; chooserTitle?: string }): Promise<void>
}

export const ImageShare = registerPlugin<ImageSharePlugin>('ImageShare')
