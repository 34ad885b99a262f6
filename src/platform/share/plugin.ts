import { registerPlugin } from '@capacitor/core'

/** Implemented in native/, only for Android. */
export interface ImageSharePlugin {
  /**
   * Sends the intent "android.intent.action.SEND_MULTIPLE" with the type "image/*" to exactly this component, as a new
   * task. `paths` are "file://" URLs, which the receiver gets as content URLs that it may read. With a `chooserTitle`,
   * the system's chooser opens first. Rejects if the app is missing.
   */
  shareImages(options: {
    paths: string[]
    packageName: string
    className: string
    chooserTitle?: string
  }): Promise<void>
}

export const ImageShare = registerPlugin<ImageSharePlugin>('ImageShare')
