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

/** Until the gateway has sent others. */
export const defaultMaxPageCount = 100
const defaultMaxModuleCount = 50

/** A copy that shares nothing with the original; nothing for what is empty. */
export const jsonCloneOrNull = <T>(value: T): NonNullable<T> | null => (value ? JSON.parse(JSON.stringify(value)) : null)

/** Each gets a uid of its own where it has none, or another's: by it the editor selects, changes and deletes one. */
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
  /** 1: a chat; 2: goods. */
  templateType: 2,
  cover: '',
  /** Of a page that was saved. */
  pageId: null as number | null,
  pageName: '',
  /** The template's. */
  defaultAvatarUrl: '',
  /** Stands beside each module of a chat. */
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
  /** Each edit of the user's makes another one, and undoing it brings the former back. */
  edition: 0,
  /** The one that was loaded, or saved last. */
  savedEdition: 0,
  /** The cover of a new page that was sent to be saved, while nobody knows whether it was. */
  unansweredCover: '',
})

/** The landing page that is being made. What the next page takes once stays when another one is begun. */
export const useMidPageStore = defineStore('midPage', {
  isUsersOwn: true,
  state: () => ({
    ...newPage(),
    /** A saved page that the preview shall show. */
    pendingPreviewId: null as number | null,
    /** The preview asks for the page's name at once. */
    pendingOpenName: false,
    /** The editor begins with these in place of the template's. */
    pendingImportModules: null as MidPageModule[] | null,
  }),
  actions: {
    resetForEditorEnter() {
      Object.assign(this, newPage())
    },
    /** All that belongs to the page that is being made. */
    pageInHand() {
      return Object.fromEntries(Object.keys(newPage()).map((key) => [key, this[key as keyof ReturnType<typeof newPage>]]))
    },
    loadBootstrap(answer: MidPageBootstrap | null | undefined) {
      const sent = answer ?? {}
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
    /** For what comes late, such as a video's address: it changes these fields alone, and nothing when the module is gone. */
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
      const modules = modulesOf(this.modules).map((item) => ({ ...item, data: { ...item.data, template_video_local: undefined } }))
      return { pageId, templateId, templateType, name, cover, avatarUrl, modules }
    },
  },
})
