import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useMidPageStore } from '@/store/modules/midPage'
import { useEditHistory } from './editHistory'

beforeEach(() => void setActivePinia(createPinia()))

const titles = () => useMidPageStore().modules.map(({ data }) => data.template_title)
const withTitle = (title: string) => ({
  uid: title,
  source: 'module',
  id: 'goods_title',
  data: { template_title: title },
})

it('keeps twenty steps to undo or redo, and drops those to redo after another edit', () => {
  const store = useMidPageStore()
  const history = useEditHistory()
  for (let edit = 1; edit <= 21; edit++) {
    history.note()
    store.setModules([withTitle(String(edit))])
  }
  while (history.canUndo.value) history.undo()
  expect(titles()).toEqual(['1'])
  while (history.canRedo.value) history.redo()
  expect(titles()).toEqual(['21'])
  history.undo()
  history.note()
  expect(history.canRedo.value).toBe(false)
})

it('knows whether there are unsaved changes', () => {
  const store = useMidPageStore()
  const history = useEditHistory()
  const isSaved = () => store.edition === store.savedEdition
  history.note()
  expect(isSaved()).toBe(false)
  history.undo()
  expect(isSaved()).toBe(true)
  history.note()
  store.savedEdition = store.edition
  history.undo()
  expect(isSaved()).toBe(false)
  history.redo()
  expect(isSaved()).toBe(true)
})

it('keeps uploaded videos and converted links when an edit is undone', () => {
  const store = useMidPageStore()
  const history = useEditHistory()
  store.setModules([
    { uid: 'a', source: 'module', id: 'chat_video', data: { template_video_local: 'blob:1' } },
    { uid: 'b', source: 'venue', id: 'venue', data: { venueKey: 1, template_button_copy_content: '旧' } },
  ])
  history.note()
  store.updateModuleData('a', { template_video_url: 'https://a/b.mp4' })
  store.updateModuleData('b', {
    convertedUrl: 'https://c',
    venueConverted: true,
    template_button_copy_content: '新',
    template_button_toast: '好',
  })
  history.undo()
  expect(store.modules.map(({ data }) => data)).toMatchObject([
    { template_video_url: 'https://a/b.mp4' },
    { convertedUrl: 'https://c', template_button_copy_content: '新' },
  ])
  expect(store.modules[1]!.data.template_button_toast).toBeUndefined()
})
