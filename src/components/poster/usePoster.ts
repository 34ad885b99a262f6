import { nextTick, ref } from 'vue'
import { saveMediaToAlbum } from '@/common/phone/album'
import { posterCache } from '@/common/poster/posterCache'
import { errorToLog } from '@/common/service/client'
import { useTapAction } from '@/common/taps/tapAction'
import { showLoading, toast } from '@/router'

interface PosterOptions<Info> {
  /** Returns a text with everything that is drawn. If it hasn't changed since the last poster, that poster is reused. */
  key?: (info: Info) => string
  /** Returns the text of the toast for a failure. */
  explain?: (error: unknown) => string
  emit?: {
    /** A new poster has been drawn. */
    (event: 'success', path: string): void
    (event: 'fail'): void
  }
}

/**
 * The logic of a component that creates a poster: `const poster = usePoster(drawRoomPoster, () => info)`, with `defineExpose(poster)` and a
 * `PosterPreview` of its `path`. Pages then call `await poster.createPoster()`, and `open()` to show the poster.
 */
export function usePoster<Info extends object>(
  draw: (info: Info) => Promise<string>,
  info: () => Info,
  { key, explain = () => '生成失败', emit }: PosterOptions<Info> = {},
) {
  const path = ref('')
  const isOpen = ref(false)
  const posters = posterCache()
  let drawings = 0

  /**
   * Resolves with the poster's path. With `silent`, it shows neither a loading overlay nor a toast. If it fails, it has shown a toast, and
   * rejects with an object that isn't an `Error`, like a failed request. `useTapAction` ignores these, so its actions needn't catch them.
   */
  async function createPoster({ silent = false } = {}): Promise<string> {
    // The page may have changed `info` immediately before this call, so wait for the new props. It may also change the object later, so
    // this works with a copy.
    await nextTick()
    const wanted = { ...info() }
    const wantedKey = key?.(wanted) ?? String(++drawings)
    const loading = silent || posters.getCached(wantedKey) ? undefined : showLoading('正在生成海报')
    try {
      const drawing = posters.getOrDraw(wantedKey, () => draw(wanted))
      const poster = await (loading?.until(drawing) ?? drawing)
      path.value = poster.path
      if (poster.isNew) emit?.('success', poster.path)
      return poster.path
    } catch (error) {
      // The user has gone back.
      if (loading?.left) throw error
      console.warn('[poster] 海报生成失败', errorToLog(error))
      emit?.('fail')
      if (!silent) toast(explain(error))
      throw { errMsg: error instanceof Error ? error.message : 'POSTER_FAIL' }
    } finally {
      loading?.hide()
    }
  }

  const open = () => {
    isOpen.value = true
  }
  const close = () => {
    isOpen.value = false
  }
  // If saving fails, a toast has already been shown.
  const { start: save } = useTapAction(() => saveMediaToAlbum(path.value).catch(() => {}))

  return { path, isOpen, createPoster, open, close, save }
}
