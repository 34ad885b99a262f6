import { computed, shallowRef } from 'vue'
import { isVenueConverted } from '@/common/midPage/venueConversion'
import type { MidPageModule, MidPageModuleData } from '@/common/service/midPage'
import { useMidPageStore } from '@/store/modules/midPage'

const maxSteps = 20

/** Returns the fields that a module got without an edit by the user, such as the address of an uploaded video. Undo must keep them. */
function fieldsToKeepOnUndo(then: MidPageModuleData, now: MidPageModuleData): MidPageModuleData {
  const { template_video_url, template_video_poster } = now
  const isSameVideo = then.template_video_local && then.template_video_local === now.template_video_local
  const { venueKey, allianceType, convertedUrl, convertedCode, jdCommand, venueConverted, template_button_copy_content } = now
  const isSameVenue = !then.venueCustom && !now.venueCustom && venueKey && String(then.venueKey) === String(venueKey)
  return {
    ...(isSameVideo && template_video_url && { template_video_url, template_video_poster }),
    ...(isSameVenue &&
      isVenueConverted(now) &&
      !isVenueConverted(then) && { allianceType, convertedUrl, convertedCode, jdCommand, venueConverted, template_button_copy_content }),
  }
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
    const { modules, avatarUrl, edition } = JSON.parse(wanted) as { modules: MidPageModule[]; avatarUrl: string; edition: number }
    const now = new Map(store.modules.map(({ uid, data }) => [uid, data]))
    store.setModules(
      modules.map((item) => ({ ...item, data: { ...item.data, ...fieldsToKeepOnUndo(item.data, now.get(item.uid) ?? {}) } })),
    )
    store.setAvatarUrl(avatarUrl)
    store.edition = edition
  }

  return {
    canUndo: computed(() => past.value.length > 0),
    canRedo: computed(() => future.value.length > 0),
    note() {
      past.value = [...past.value, snapshot()].slice(-maxSteps)
      future.value = []
      store.edition = ++newest
    },
    undo: () => step(past, future),
    redo: () => step(future, past),
  }
}
