import { post, query } from '@/common/service/client'
import type { MomentSource } from '@/common/service/wechatMoments'
import type { Chip } from '../chips'

/** The settings for reposting the moments of another WeChat account. */
export interface MomentsFollowConfig {
  id: number
  enabled?: number
  /** Friends with these labels don't see the reposted moments. */
  blockTags?: { block_tag_id: number | string; block_tag_name: string }[] | null
  /** Moments that contain one of these words aren't reposted. The words are separated by ",". */
  blockKeyword?: string | null
  /** The `wxId` of the account whose moments are reposted. */
  sourceWxId?: MomentSource['wxId']
}

export async function queryVovWxSns(options?: { isReading: boolean }): Promise<MomentsFollowConfig> {
  const { data } = await query<MomentsFollowConfig | null>('/api/vov/cloudConfig/queryVovWxSns', {}, options)
  // If nothing is stored yet, everything is disabled.
  return data ?? { id: 0 }
}
/** Enables or disables the reposting, or binds a source. */
export const updateVovWxSns = (body: { id: number } & ({ enabled: 0 | 1 } | { bindSourceSnsId: MomentSource['id'] })) =>
  post('/api/vov/cloudConfig/updateVovWxSns', body)
/** The labels that the device's WeChat account has for its friends. */
export const queryVovWxSnsTag = () =>
  query<{ labelId: string | number; labelName: string }[]>('/api/vov/cloudConfig/queryVovWxSnsTag', {})
export const syncWxSnsTag = () => post('/api/vov/cloudConfig/syncWxSnsTag', {})

export const labelChips = ({ blockTags }: MomentsFollowConfig): Chip[] =>
  (blockTags ?? []).map(({ block_tag_id: id, block_tag_name: label }) => ({ label, value: String(id) }))

/** Leaves out empty words, because they would match every moment. */
const wordsOf = (text?: string | null): string[] => (text ?? '').split(/[,\r\n]/).filter((word) => word.trim())
export const blockedWordChips = ({ blockKeyword }: MomentsFollowConfig): Chip[] =>
  wordsOf(blockKeyword).map((word) => ({ label: word, value: word }))

/**
 * A change of a stored list. The gateway expects the whole list, and the one on the page may be outdated if
 * it couldn't be reloaded.
 */
type Change = (chips: Chip[]) => Chip[]
export async function changeLabels(change: Change): Promise<void> {
  const config = await queryVovWxSns({ isReading: false })
  const blockTags = change(labelChips(config)).map(({ label, value }) => ({
    block_tag_id: value,
    block_tag_name: label,
  }))
  await post('/api/vov/cloudConfig/updateVovWxSnsTag', { id: config.id, blockTags })
}
export async function changeBlockedWords(change: Change): Promise<void> {
  const config = await queryVovWxSns({ isReading: false })
  const blockKeyword = change(blockedWordChips(config))
    .map(({ value }) => value)
    .join(',')
  await post('/api/vov/cloudConfig/updateVovWxSnsKeyword', { id: config.id, blockKeyword })
}

/** Puts the typed words in front of the existing ones. If they can't be added, `problem` is the reason. */
export function withBlockedWords(typed: string, known: readonly Chip[]): { chips: Chip[]; problem?: string } {
  const words = [...wordsOf(typed).reverse(), ...known.map(({ value }) => value)]
  const chips = [...new Set(words)].map((word) => ({ label: word, value: word }))
  if (words.length === known.length) return { chips, problem: '关键词不能为空' }
  const duplicates = [...new Set(words.filter((word, index) => words.indexOf(word) < index))]
  return { chips, problem: duplicates.length ? `关键词【${duplicates.join(',')}】重复了` : undefined }
}

const minute = 60_000
const day = 24 * 60 * minute
/** The units of time, longest first. A length of `half.count` units has a name of its own. */
const units: { length: number; name: string; half?: { count: number; name: string } }[] = [
  { length: 365 * day, name: '年' },
  { length: 30 * day, name: '个月', half: { count: 6, name: '半年' } },
  { length: day, name: '天', half: { count: 15, name: '半个月' } },
  { length: 60 * minute, name: '小时' },
  { length: minute, name: '分钟' },
]

/** The distance between now and `time`, such as "刚刚", "3小时前", "半个月前" or "2天后". */
export function formatRelativeTime(time: number): string {
  const distance = time - Date.now()
  const unit = units.find(({ length }) => Math.abs(distance) >= length)
  if (!unit) return '刚刚'
  const count = Math.round(Math.abs(distance) / unit.length)
  const text = unit.half?.count === count ? unit.half.name : `${count}${unit.name}`
  return `${text}${distance > 0 ? '后' : '前'}`
}
