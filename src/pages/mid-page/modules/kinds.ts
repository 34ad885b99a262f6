import { moduleSource } from '@/common/midPage/modules'
import type { MidPageModule } from '@/common/service/midPage'

export const templateModuleIds = [
  'goods_title',
  'goods_image',
  'goods_text',
  'goods_button',
  'goods_leading',
  'goods_divider',
  'chat_text',
  'chat_image',
  'chat_video',
] as const
export type ModuleKind = (typeof templateModuleIds)[number] | 'venue' | 'fallback'

export const venueSource = 'venue'
export const libSource = 'lib'
/** The id of the option that changes the avatar of the chat. */
export const chatAvatarModuleId = 'chat_avatar'

export const moduleLimitText = '模块数量已达上限，请先删除部分模块'
export const singleVenueText = '只能增加一个会场模块'
export const tooManyPagesText = '单页过多，请先清理废弃单页'

const isTemplateModule = (id: string): id is (typeof templateModuleIds)[number] =>
  (templateModuleIds as readonly string[]).includes(id)

export function getModuleKind(item?: Pick<MidPageModule, 'source' | 'id'> | null): ModuleKind {
  if (item?.source === venueSource) return 'venue'
  return item?.source === moduleSource && isTemplateModule(item.id) ? item.id : 'fallback'
}
export const isVenue = (item: MidPageModule): boolean => getModuleKind(item) === 'venue'
