import { reactive, ref } from 'vue'
import { getShareListDetail } from '@/common/service/shareLists'
import { whileLoading } from '@/common/taps/whileLoading'
import { nav, onShow, onUnload, toast, usePage } from '@/router'
import { type ShareList, useShareListStore } from '@/store/modules/shareList'
import { listSaver } from './saveList'
import { shareListChanges } from './shareListGoods'
import { normalizeShareListDetail } from './shareListRecords'
import { useListGoods } from './useListGoods'

/** What the user fills in, apart from the goods. */
type ListForm = Pick<ShareList, 'cover' | 'listTitle' | 'listDesc' | 'qrTitle' | 'qrImage' | 'reasons'>

/**
 * The share list in the editor: the saved one with this `id`, or a new one if it is empty. Saving replaces the whole
 * stored list, so all of its goods must have loaded before.
 */
export function useListEditor(id: string) {
  const page = usePage()
  const store = useShareListStore()
  /** A new list starts with these goods. */
  const { pendingGoods } = store
  const form = reactive<ListForm>({ cover: '', listTitle: '', listDesc: '', qrTitle: '', qrImage: '', reasons: [] })
  /** The form as it was loaded, to find out whether the user has changed it. */
  const loadedForm = ref(JSON.stringify(form))
  const listGoods = useListGoods(id, id ? [] : pendingGoods)
  const { goods } = listGoods

  const loadState = ref<'loading' | 'ready' | 'failed' | 'gone'>(id ? 'loading' : 'ready')
  /** Loads the texts and the first goods of a saved list. */
  async function load(): Promise<void> {
    loadState.value = 'loading'
    try {
      await shareListChanges.ended()
      const detail = getShareListDetail({ shareListId: id })
      // An earlier attempt may have loaded the first goods, but not the texts.
      const firstGoods = goods.value.length ? undefined : listGoods.loadNext()
      const [{ data }] = await Promise.all([detail, firstGoods])
      const saved = normalizeShareListDetail(data)
      if (!saved) {
        loadState.value = 'gone'
        return toast('清单不存在')
      }
      const { cover, listTitle, listDesc, qrTitle, qrImage, reasons } = saved
      Object.assign(form, { cover, listTitle, listDesc, qrTitle, qrImage, reasons })
      loadedForm.value = JSON.stringify(form)
      loadState.value = 'ready'
      void addImportedGoods()
    } catch {
      loadState.value = 'failed'
      if (nav.isOpen(page.key)) toast('加载失败')
    }
  }

  /**
   * Loads the goods that are still missing. Resolves with whether that worked, and rejects if the user presses back.
   */
  async function loadAllGoods(): Promise<boolean> {
    if (!listGoods.state.hasMore) return true
    const areComplete = await whileLoading(() => listGoods.loadAll(), '加载中...', { back: 'stays' })
    if (!areComplete) toast('商品未加载完')
    return areComplete
  }

  /**
   * Adds the favourites that the user chose on the import page. If that fails, it is tried again when
   * this page is shown next.
   */
  async function addImportedGoods(): Promise<void> {
    if (loadState.value !== 'ready' || !store.importGoods.length) return
    const areComplete = await loadAllGoods().catch(() => false)
    if (!areComplete) return
    listGoods.add(store.importGoods)
    store.clearImportGoods()
  }
  onShow(addImportedGoods)
  // Favourites that couldn't be added were meant for this list. They mustn't end up in the next one.
  onUnload(() => store.clearImportGoods())

  const currentWork = () => JSON.stringify([form, goods.value])
  /** The form and the goods as they were last saved on this page. Empty if they haven't been saved here. */
  const savedWork = ref('')
  function isChanged(): boolean {
    if (savedWork.value) return savedWork.value !== currentWork()
    return listGoods.isChanged.value || JSON.stringify(form) !== loadedForm.value
  }

  /** Returns a copy of the list as it is now. */
  const snapshot = (shareListId: string): ShareList => ({
    ...form,
    shareListId,
    listTitle: form.listTitle.trim(),
    listDesc: form.listDesc.trim(),
    qrTitle: form.qrTitle.trim(),
    shareDefault: true,
    goods: goods.value.map((item) => ({ ...item })),
    href: '',
  })

  const saveList = listSaver(id)
  /** Saves the list and resolves with its id. All goods must have loaded before. */
  async function save(): Promise<string> {
    const sent = currentWork()
    const savedId = await saveList(snapshot(id))
    savedWork.value = sent
    // If the user has gone back in the meantime, other goods may be pending by now. Those must stay.
    if (!id && store.pendingGoods === pendingGoods) store.clearPending()
    return savedId
  }

  return { form, listGoods, loadState, load, loadAllGoods, isChanged, snapshot, save }
}
