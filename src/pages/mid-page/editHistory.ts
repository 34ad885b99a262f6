import { computed, shallowRef } from 'vue'
import { isVenueConverted } from '@/common/midPage/venueConversion'
import type { MidPageModule, MidPageModuleData } from '@/common/service/midPage'
import { useMidPageStore } from '@/store/modules/midPage'

const maxSteps = 20

/**
 * Returns the fields that a module got without an edit by the user, such as the address of an uploaded
 * video. Undo must keep them.
 */
function fieldsToKeepOnUndo(before: MidPageModuleData, now: MidPageModuleData): MidPageModuleData {
  const kept: MidPageModuleData = {}
  const isSameVideo = before.template_video_local && before.template_video_local === now.template_video_local
  if (isSameVideo && now.template_video_url) {
    const { template_video_url, template_video_poster } = now
    Object.assign(kept, { template_video_url, template_video_poster })
  }
  const isSameVenue =
    now.venueKey && String(before.venueKey) === String(now.venueKey) && !before.venueCustom && !now.venueCustom
  if (isSameVenue && isVenueConverted(now) && !isVenueConverted(before)) {
    const { allianceType, convertedUrl, convertedCode, jdCommand, venueConverted, template_button_copy_content } = now
    Object.assign(kept, {
      allianceType,
      convertedUrl,
      convertedCode,
      jdCommand,
      venueConverted,
      template_button_copy_content,
    })
  }
  return kept
}

/** Undoes and redoes edits of the page in the store. Call `note()` before each edit. */
export function useEditHistory() {
  const store = useMidPageStore()
  const past = shallowRef<string[]>([])
  const future = shallowRef<string[]>([])
  let newest = 0
  const snapshot = () => JSON.stringify({ modules: store.modules, avatarUrl: store.avatarUrl, edition: store.edition })

  function step(from: typeof past, to: typeof past) {
    const wanted = from.value.at(-1)
    if (!wanted) return
    to.value = [...to.value, snapshot()]
    from.value = from.value.slice(0, -1)
    const { modules, avatarUrl, edition } = JSON.parse(wanted) as {
      modules: MidPageModule[]
      avatarUrl: string
      edition: number
    }
    const currentData = new Map(store.modules.map(({ uid, data }) => [uid, data]))
    for (const { uid, data } of modules) Object.assign(data, fieldsToKeepOnUndo(data, currentData.get(uid) ?? {}))
    store.setModules(modules)
    store.setAvatarUrl(avatarUrl)
    store.edition = edition
  }

  return {
    canUndo: computed(() => past.value.length > 0),
    canRedo: computed(() => future.value.length > 0),
    note() {
      past.value = [...past.value, snapshot()].slice(-maxSteps)
      future.value = []
      newest++
      store.edition = newest
    },
    undo: () => step(past, future),
    redo: () => step(future, past),
  }
}
