import { query } from './client'

/** The content of a module on a landing page. A module only has the fields that were set for it. */
export interface MidPageModuleData {
  template_title?: string
  /** Text in which each line is a row. May contain the placeholders of `fillTemplateText`. */
  template_label?: string
  template_divider?: string
  /** Up to three steps that tell the reader how to buy. */
  template_leading?: string[]
  template_button_name?: string
  /** The text that the module's button copies. For a venue, it is the activity's link or command. */
  template_button_copy_content?: string
  /** The toast that is shown after copying. */
  template_button_toast?: string
  /** The link that opens after a tap on the button. */
  template_button_link?: string
  /** Read it with `getTemplateImageList`. */
  template_image_list?: string[]
  /** 1: the pictures keep their proportions. Otherwise they fill a carousel of fixed height. */
  template_image_auto_height?: number
  /** The address of the uploaded video. */
  template_video_url?: string
  /** The local path of a video that isn't uploaded yet. Never saved. */
  template_video_local?: string
  /** The address of the video's cover, or its local path until the preview has uploaded it. */
  template_video_poster?: string
  /** In px. */
  template_video_width?: number
  template_video_height?: number

  /** The `itemKey` of the chosen venue. */
  venueKey?: string | number
  coverImage?: string
  imageUrl?: string
  route?: string
  name?: string
  /** True if the user has chosen a picture and text of their own instead of a venue. */
  venueCustom?: boolean
  allianceType?: string
  convertedUrl?: string
  convertedCode?: string
  jdCommand?: string
  /** True if the link has been converted into the user's own. */
  venueConverted?: boolean
  /** `itemKey` and `itemValue` only exist in modules that were created outside of this app's editor. */
  itemKey?: string | number
  itemValue?: unknown
}

export interface MidPageModule {
  /** Made by `makeUid`. */
  uid: string
  /** Either "module" or "venue". */
  source: string
  /** The kind of the module. For a venue, it is the id of the option that added it. */
  id: string
  data: MidPageModuleData
}

/** The initial content of a new module of this kind. */
export interface MidPageMaterial {
  id: string
  templateData?: MidPageModuleData
}

export interface MidPageVenue {
  itemKey?: string | number
  name?: string
  coverImage?: string
  route?: string
  /** The venue's jump function, as JSON. */
  itemValue?: string
}

/** An entry of the editor's bottom bar, which adds modules to the page. */
export interface MidPageBottomOption {
  /** "lib" adds several modules at once: those in `content`. */
  source: 'module' | 'venue' | 'lib'
  id: string
  name?: string
  iconUrl?: string
  content?: MidPageBottomOption[]
  /** Asks the user for goods before the modules are added. */
  pasteLink?: boolean
}

export interface MidPageAvatar {
  id: string
  name: string
  imageUrl: string
}

/** The data with which the editor starts. */
export interface MidPageBootstrap {
  templateId?: number
  templateName?: string
  /** 1: a chat; 2: a goods page. */
  templateType?: number
  cover?: string
  pageId?: number
  pageName?: string
  chatAvatar?: MidPageAvatar
  avatarUrl?: string
  modules?: MidPageModule[]
  materials?: MidPageMaterial[]
  libItems?: unknown[]
  venues?: MidPageVenue[]
  bottomOptions?: MidPageBottomOption[]
  maxPageCount?: number
  maxModuleCount?: number
  savedPageCount?: number
}

/** A saved page. */
export interface MidPage {
  id?: number
  name?: string
  cover?: string
  avatarUrl?: string
  modules?: MidPageModule[]
  templateType?: number
}

export interface MidPageSavePayload {
  /** If it is null, a new page is created. */
  pageId: number | null
  templateId: number | null
  templateType: number
  name: string
  cover: string
  avatarUrl: string
  modules: MidPageModule[]
}

export const getEditorBootstrap = (body: { pageId?: number; templateId?: number }) =>
  query<MidPageBootstrap | null>('/api/midPage/getEditorBootstrap', body)
