import { nextTick, ref } from 'vue'
import { HandledError } from '@/base/handledError'
import { saveMediaToAlbum } from '@/common/phone/album'
import { posterCache } from '@/common/poster/posterCache'
import { useTapAction } from '@/common/taps/tapAction'
import { showLoading, toast } from '@/router'

interface PosterOptions<Info> {
  /**
   * Returns a text with everything that is drawn. If it hasn't changed since the last poster, that poster is reused.
   * Without `key`, each call draws a new one.
   */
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
 * The logic of a component that creates a poster: `const poster = usePoster(drawRoomPoster, () => info)`, with
 * `defineExpose(poster)` and a `PosterPreview` of its `path`. Pages then call `await poster.createPoster()`, and
 * `open()` to show the poster.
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
   * Resolves with the poster's path. If it fails, it shows a toast and rejects with a `HandledError`. With `silent`, it
   * shows neither a loading overlay nor a toast.
   */
  async function createPoster({ silent = false } = {}): Promise<string> {
    // The page may have changed `info` immediately before this call, so wait for the new props. It may also change the
    // object later, so this works with a copy.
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
      console.warn('[poster] 海报生成失败', error)
      emit?.('fail')
      if (!silent) toast(explain(error))
      throw new HandledError((error as Error).message, { cause: error })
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
  const { start: save } = useTapAction(() => saveMediaToAlbum(path.value))

  return { path, isOpen, createPoster, open, close, save }
}
