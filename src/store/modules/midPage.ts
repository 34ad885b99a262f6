import { defineStore } from 'pinia'
import { makeUid } from '@/common/midPage/modules'
import type {
  MidPage,
  MidPageAvatar,
  MidPageBootstrap,
  MidPageBottomOption,
  MidPageMaterial,
  MidPageModule,
  MidPageModuleData,
  MidPageSavePayload,
  MidPageVenue,
} from '@/common/service/midPage'

/** Used until the gateway has sent another limit. */
export const defaultMaxPageCount = 100
const defaultMaxModuleCount = 50

/** Returns a deep copy, or null for an empty value. */
export const jsonCloneOrNull = <T>(value: T): NonNullable<T> | null =>
  value ? JSON.parse(JSON.stringify(value)) : null

/**
 * Copies the modules. Replaces missing and duplicate uids, because the editor selects, changes and
 * deletes modules by their uid.
 */
function modulesOf(list: readonly MidPageModule[] | null | undefined): MidPageModule[] {
  const taken = new Set<string>()
  return (jsonCloneOrNull(list) ?? []).map((item) => {
    const uid = item.uid && !taken.has(item.uid) ? item.uid : makeUid()
    taken.add(uid)
    return { ...item, uid, data: item.data ?? {} }
  })
}

const noAvatar = (): MidPageAvatar => ({ id: 'chat_avatar', name: '修改头像', imageUrl: '' })

const newPage = () => ({
  templateId: null as number | null,
  templateName: '',
  /** 1: a chat, 2: goods. */
  templateType: 2,
  cover: '',
  /** Null until the page has been saved. */
  pageId: null as number | null,
  pageName: '',
  /** The template's own avatar. */
  defaultAvatarUrl: '',
  /** The avatar beside each module of a chat. */
  avatarUrl: '',
  modules: [] as MidPageModule[],
  materials: [] as MidPageMaterial[],
  libItems: [] as unknown[],
  chatAvatar: noAvatar(),
  venues: [] as MidPageVenue[],
  bottomOptions: [] as MidPageBottomOption[],
  maxPageCount: defaultMaxPageCount,
  maxModuleCount: defaultMaxModuleCount,
  savedPageCount: 0,
  /** A number that changes with each edit. Undoing an edit restores the previous number. */
  edition: 0,
  /** The `edition` that was loaded, or saved last. If `edition` is another one, the page has unsaved changes. */
  savedEdition: 0,
  /**
   * The cover of a new page that was sent to be saved, as long as it isn't known whether that worked. The page is then
   * searched for by this cover in the list of saved pages.
   */
  unconfirmedCover: '',
})

/**
 * The landing page that is being edited. The fields `pending…` are for the next page that opens, so
 * `resetForEditorEnter` keeps them.
 */
export const useMidPageStore = defineStore('midPage', {
  belongsToUser: true,
  state: () => ({
    ...newPage(),
    /** The id of a saved page that the preview has to show. */
    pendingPreviewId: null as number | null,
    /** The preview has to ask for the page's name as soon as it opens. */
    pendingOpenName: false,
    /** The editor has to start with these modules instead of the template's. */
    pendingImportModules: null as MidPageModule[] | null,
    /** The template centre has to show the user's own pages when they go back to it. */
    pendingOwnPages: false,
  }),
  actions: {
    resetForEditorEnter() {
      Object.assign(this, newPage())
    },
    /** Returns everything that belongs to the page that is being edited, to restore it later. */
    pageSnapshot() {
      const fields = Object.keys(newPage()) as (keyof ReturnType<typeof newPage>)[]
      return Object.fromEntries(fields.map((field) => [field, this[field]]))
    },
    loadBootstrap(reply: MidPageBootstrap | null | undefined) {
      const sent = reply ?? {}
      this.templateId = sent.templateId ?? null
      this.templateName = sent.templateName || ''
      this.templateType = Number(sent.templateType) || 2
      this.cover = sent.cover || ''
      this.pageId = sent.pageId || null
      this.pageName = sent.pageName || ''
      this.chatAvatar = sent.chatAvatar || noAvatar()
      this.defaultAvatarUrl = this.chatAvatar.imageUrl || ''
      this.avatarUrl = sent.avatarUrl || this.defaultAvatarUrl
      this.modules = modulesOf(sent.modules)
      this.materials = sent.materials || []
      this.libItems = sent.libItems || []
      this.venues = sent.venues || []
      this.bottomOptions = sent.bottomOptions || []
      this.maxPageCount = Number(sent.maxPageCount) || defaultMaxPageCount
      this.maxModuleCount = Number(sent.maxModuleCount) || defaultMaxModuleCount
      this.savedPageCount = Number(sent.savedPageCount) || 0
    },
    setModules(list: readonly MidPageModule[] | null | undefined) {
      this.modules = modulesOf(list)
    },
    /**
     * Changes only the given fields, and does nothing if the module was deleted, because results such as a
     * video's URL may arrive late.
     */
    updateModuleData(uid: string, changes: MidPageModuleData) {
      const item = this.modules.find((each) => each.uid === uid)
      if (item) item.data = { ...item.data, ...changes }
    },
    setAvatarUrl(url?: string | null) {
      this.avatarUrl = url || ''
    },
    prepareSavedPreview(id?: number | string | null) {
      this.pendingPreviewId = Number(id) || null
    },
    setPendingImportModules(list?: readonly MidPageModule[] | null) {
      this.pendingImportModules = jsonCloneOrNull(list) as MidPageModule[] | null
    },
    consumePendingImportModules(): MidPageModule[] | null {
      const modules = this.pendingImportModules
      this.pendingImportModules = null
      return modules
    },
    prepareEditPreview() {
      this.pendingPreviewId = null
      this.pendingOpenName = false
    },
    prepareSaveSharePreview() {
      this.pendingPreviewId = null
      this.pendingOpenName = true
    },
    consumePendingOpenName(): boolean {
      const opens = this.pendingOpenName
      this.pendingOpenName = false
      return opens
    },
    loadPreview(page: MidPage | null | undefined) {
      this.pageId = page?.id || null
      this.pageName = page?.name || ''
      this.cover = page?.cover || ''
      this.avatarUrl = page?.avatarUrl || ''
      this.modules = modulesOf(page?.modules)
      this.templateType = Number(page?.templateType) || 2
    },
    buildPayload(): MidPageSavePayload {
      const { pageId, templateId, templateType, pageName: name, cover, avatarUrl } = this
      const modules = modulesOf(this.modules).map((item) => ({
        ...item,
        data: { ...item.data, template_video_local: undefined },
      }))
      return { pageId, templateId, templateType, name, cover, avatarUrl, modules }
    },
  },
})
