import type { MidPageModule, MidPageModuleData, MidPageVenue } from '@/common/service/midPage'
import { getModuleKind, type ModuleKind } from '../modules/kinds'
import { getTemplateImageList, maxPictures } from '../modules/moduleData'

export type FormKind = 'text' | 'title' | 'divider' | 'leading' | 'button' | 'image' | 'video' | 'venue' | 'chat_avatar'

const kinds: Record<ModuleKind, FormKind> = {
  goods_title: 'title',
  goods_image: 'image',
  goods_text: 'text',
  goods_button: 'button',
  goods_leading: 'leading',
  goods_divider: 'divider',
  chat_text: 'text',
  chat_image: 'image',
  chat_video: 'video',
  venue: 'venue',
  fallback: 'text',
}
export const formKindOf = (item?: MidPageModule): FormKind => kinds[getModuleKind(item)]

export const formTitles: Record<FormKind, string> = {
  text: '设置文案',
  title: '设置标题',
  divider: '设置分割线',
  leading: '设置引导',
  button: '设置按钮',
  image: '选择图片',
  video: '选择视频',
  venue: '会场设置',
  chat_avatar: '选择图片',
}

/** The maximum number of pictures in a module. A chat message has only one. */
export const pictureLimitOf = (item?: MidPageModule): number => (getModuleKind(item) === 'chat_image' ? 1 : maxPictures)

const text = (value: unknown, otherwise = '') => String(value ?? '') || otherwise

/** Returns the initial values of a module's form. */
export function moduleForm(item?: MidPageModule, avatarUrl = '') {
  const data: MidPageModuleData = item?.data ?? {}
  const isVenue = getModuleKind(item) === 'venue'
  const steps: unknown = data.template_leading
  return {
    label: text(data.template_label),
    title: text(data.template_title),
    divider: text(data.template_divider),
    leading: Array.isArray(steps)
      ? [...steps, '', '', ''].slice(0, 3).map((step) => text(step))
      : ['一键复制', '打开【淘宝】', '进入详情页购买'],
    buttonName: text(data.template_button_name, '一键复制'),
    copyContent: text(data.template_button_copy_content),
    toast: text(data.template_button_toast, isVenue ? '复制成功' : '复制成功，打开淘宝APP领取'),
    link: text(data.template_button_link),
    avatarUrl,
    venueKey: text(data.venueKey || data.itemKey),
    venueCustom: Boolean(data.venueCustom),
    allianceType: isVenue ? text(data.allianceType) : '',
    convertedUrl: isVenue ? text(data.convertedUrl) : '',
    convertedCode: isVenue ? text(data.convertedCode) : '',
    jdCommand: isVenue ? text(data.jdCommand) : '',
    venueConverted: isVenue && Boolean(data.venueConverted),
    coverImage: text(data.coverImage),
    imageList: getTemplateImageList(data).slice(0, pictureLimitOf(item)),
    videoUrl: text(data.template_video_url),
    videoLocal: text(data.template_video_local),
    videoPoster: text(data.template_video_poster),
    videoWidth: Number(data.template_video_width) || 0,
    videoHeight: Number(data.template_video_height) || 0,
  }
}
export type ModuleForm = ReturnType<typeof moduleForm>
export type VideoFields = Pick<ModuleForm, 'videoUrl' | 'videoLocal' | 'videoPoster' | 'videoWidth' | 'videoHeight'>

/** Returns the maximum length of a field. A longer text from the template stays, but can't become even longer. */
export const typingLimit = (text: string, limit: number): number => Math.max(limit, [...text].length)

function venueFields(form: ModuleForm, venues: readonly MidPageVenue[]): MidPageModuleData {
  const { venueCustom, copyContent, toast, allianceType, convertedUrl, convertedCode, jdCommand, venueConverted } = form
  const fields = { venueCustom, template_button_copy_content: copyContent, template_button_toast: toast || '复制成功' }
  if (venueCustom) {
    const none = {
      venueKey: '',
      route: '',
      allianceType: '',
      convertedUrl: '',
      convertedCode: '',
      jdCommand: '',
      venueConverted: false,
    }
    return { ...fields, ...none, coverImage: form.coverImage, name: '自定义' }
  }
  const venue = venues.find(({ itemKey }) => String(itemKey) === form.venueKey)
  return {
    ...fields,
    ...{ allianceType, convertedUrl, convertedCode, jdCommand, venueConverted },
    ...(venue && { venueKey: venue.itemKey, coverImage: venue.coverImage, route: venue.route, name: venue.name }),
  }
}

function videoFields({ videoUrl, videoLocal, videoPoster, videoWidth, videoHeight }: VideoFields): MidPageModuleData {
  if (!videoUrl && !videoLocal) return {}
  return {
    template_video_local: videoLocal,
    template_video_poster: videoPoster,
    template_video_url: videoUrl,
    // Always replaces the size of the previous video. Otherwise the new one would show with wrong proportions.
    template_video_width: videoHeight > 0 ? videoWidth : 0,
    template_video_height: videoWidth > 0 ? videoHeight : 0,
  }
}

/** Returns the fields of a module that change when its form is confirmed. */
export function applyModuleForm(kind: FormKind, form: ModuleForm, venues: readonly MidPageVenue[]): MidPageModuleData {
  switch (kind) {
    case 'text':
      return { template_label: form.label }
    case 'title':
      return { template_title: form.title }
    case 'divider':
      return { template_divider: form.divider }
    case 'leading':
      return { template_leading: form.leading }
    case 'button':
      return {
        template_button_name: form.buttonName,
        template_button_copy_content: form.copyContent,
        template_button_toast: form.toast,
        template_button_link: form.link,
      }
    case 'image':
      return { template_image_list: getTemplateImageList({ template_image_list: form.imageList }) }
    case 'video':
      return videoFields(form)
    case 'venue':
      return venueFields(form, venues)
    case 'chat_avatar':
      return {}
  }
}
