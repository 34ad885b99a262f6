import { shallowReactive } from 'vue'

export interface PreviewOptions {
  start?: number
  /** The items of the menu that a long press on a picture opens. */
  menu?: readonly string[]
  onMenu?: (menuIndex: number, url: string) => void
}

export const previewState = shallowReactive({
  show: false,
  urls: [] as readonly string[],
  start: 0,
  menu: [] as readonly string[],
  onMenu: undefined as PreviewOptions['onMenu'],
  menuOpen: false,
})

/** Shows pictures in full screen. */
export function previewPictures(urls: readonly string[], { start = 0, menu = [], onMenu }: PreviewOptions = {}): void {
  if (!urls.length) return
  Object.assign(previewState, { show: true, urls, start: Math.min(Math.max(start, 0), urls.length - 1), menu, onMenu })
}
