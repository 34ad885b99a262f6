import { query } from './client'

/** What a module of a landing page holds. Each carries only the fields that it has been given. */
export interface MidPageModuleData {
  template_title?: string
  /** One line a row. May hold the placeholders of `fillTemplateText`. */
  template_label?: string
  template_divider?: string
  /** Up to three steps. */
  template_leading?: string[]
  template_button_name?: string
  /** What the page's copy button copies: of a venue the activity's link or command. */
  template_button_copy_content?: string
  /** Shown after the copy. */
  template_button_toast?: string
  /** Opened after the tap. */
  template_button_link?: string
  /** Read through `getTemplateImageList`. */
  template_image_list?: string[]
  /** 1: the pictures keep their own proportions, else they fill a carousel of fixed height. */
  template_image_auto_height?: number
  /** The uploaded video. */
  template_video_url?: string
  /** The path of one that has yet to be uploaded. Never saved. */
  template_video_local?: string
  /** An address, or a path until the preview has uploaded it. */
  template_video_poster?: string
  /** In px. */
  template_video_width?: number
  template_video_height?: number

  /** The `itemKey` of the venue that was chosen. */
  venueKey?: string | number
  coverImage?: string
  imageUrl?: string
  route?: string
  name?: string
  /** The user's own picture and text, with no venue behind them. */
  venueCustom?: boolean
  allianceType?: string
  convertedUrl?: string
  convertedCode?: string
  jdCommand?: string
  /** The link is the user's own. */
  venueConverted?: boolean
  /** Of modules that were made elsewhere. */
  itemKey?: string | number
  itemValue?: unknown
}

export interface MidPageModule {
  /** Made by `makeUid`. */
  uid: string
  /** "module" or "venue". */
  source: string
  /** The kind of a module; of a venue the id of the option that added it. */
  id: string
  data: MidPageModuleData
}

/** What a new module of a kind begins with. */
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

/** What the editor's bar offers to add. */
export interface MidPageBottomOption {
  /** "lib": several at once, those in `content`. */
  source: 'module' | 'venue' | 'lib'
  id: string
  name?: string
  iconUrl?: string
  content?: MidPageBottomOption[]
  /** The user is first asked for goods. */
  pasteLink?: boolean
}

export interface MidPageAvatar {
  id: string
  name: string
  imageUrl: string
}

/** What the editor starts with. */
export interface MidPageBootstrap {
  templateId?: number
  templateName?: string
  /** 1: a chat; 2: goods. */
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
  /** None: a new page is made. */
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
