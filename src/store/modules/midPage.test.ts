import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useMidPageStore } from './midPage'

beforeEach(() => {
  setActivePinia(createPinia())
})

const video = {
  uid: 'a',
  source: 'module',
  id: 'chat_video',
  data: { template_video_local: 'file:///a.mp4', template_video_url: 'https://a' },
}

it('loads the page that the gateway sends, with defaults for missing values, and resets it when the editor opens', () => {
  const store = useMidPageStore()
  store.prepareSaveSharePreview()
  store.loadBootstrap({
    templateId: 1,
    pageId: 7,
    chatAvatar: { id: 'chat_avatar', name: '', imageUrl: 'b' },
    avatarUrl: 'c',
    maxModuleCount: 0,
  })
  expect(store.$state).toMatchObject({
    pageId: 7,
    defaultAvatarUrl: 'b',
    avatarUrl: 'c',
    maxModuleCount: 50,
    maxPageCount: 100,
    modules: [],
  })
  store.resetForEditorEnter()
  expect(store.$state).toMatchObject({ pageId: null, avatarUrl: '', pendingOpenName: true })
})

it('copies the modules that are imported, and does not save paths of local files', () => {
  const store = useMidPageStore()
  const list = [video]
  store.setPendingImportModules(list)
  store.setModules(store.consumePendingImportModules())
  expect(store.pendingImportModules).toBeNull()
  store.updateModuleData('a', { template_video_poster: 'p' })
  expect(list[0]!.data).not.toHaveProperty('template_video_poster')
  expect(JSON.stringify(store.buildPayload())).not.toContain('file:')
  expect(store.modules[0]!.data.template_video_local).toBe('file:///a.mp4')
})
