import { nextTick, ref } from 'vue'
import { saveMediaToAlbum } from '@/common/phone/album'
import { newestPoster } from '@/common/poster/newest'
import { useTapAction } from '@/common/taps/tapAction'
import { showLoading, toast } from '@/router'

interface PosterOptions<Info> {
  /** All that is drawn, as a text: with the same key the poster that is there is taken. */
  key?: (info: Info) => string
  /** What the user is told of a failure. */
  explain?: (error: unknown) => string
  emit?: {
    /** A new poster was drawn. */
    (event: 'success', path: string): void
    (event: 'fail'): void
  }
}

/**
 * What a poster part does: `const poster = usePoster(drawRoomPoster, () => info)`, with `defineExpose(poster)` and a `PosterPreview`
 * of its `path`. Pages then call `await poster.createPoster()` and show the poster by `open()`.
 */
export function usePoster<Info extends object>(
  draw: (info: Info) => Promise<string>,
  info: () => Info,
  { key, explain = () => '生成失败', emit }: PosterOptions<Info> = {},
) {
  const path = ref('')
  const isOpen = ref(false)
  const posters = newestPoster()
  let drawings = 0

  /**
   * Answers the poster's path. With `silent` neither an overlay nor a toast shows. A failure has told the user, and like that of a
   * request it is no `Error`: an action of `useTapAction` ends there.
   */
  async function createPoster({ silent = false } = {}): Promise<string> {
    // The page may have changed the record in the same breath, and may go on to change it.
    await nextTick()
    const wanted = { ...info() }
    const wantedKey = key?.(wanted) ?? String(++drawings)
    const loading = silent || posters.known(wantedKey) ? undefined : showLoading('正在生成海报')
    try {
      const drawing = posters.obtain(wantedKey, () => draw(wanted))
      const poster = await (loading?.until(drawing) ?? drawing)
      path.value = poster.path
      if (poster.isNew) emit?.('success', poster.path)
      return poster.path
    } catch (error) {
      // The user went back.
      if (loading?.left) throw error
      console.warn('[poster] 海报生成失败', error)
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
  // A failure has shown its toast.
  const { start: save } = useTapAction(() => saveMediaToAlbum(path.value).catch(() => {}))

  return { path, isOpen, createPoster, open, close, save }
}
