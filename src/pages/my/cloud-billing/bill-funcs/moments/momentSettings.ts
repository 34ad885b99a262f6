import { post, query } from '@/common/service/client'
import type { MomentSource } from '@/common/service/wechatMoments'
import type { Chip } from '../chips'

/** What the device posts again into its own moments. */
export interface MomentsFollowConfig {
  id: number
  enabled?: number
  /** Friends with these labels don't see it. */
  blockTags?: { block_tag_id: number | string; block_tag_name: string }[] | null
  /** What holds one of these words, joined by ",", isn't posted. */
  blockKeyword?: string | null
  /** The `wxId` of whom it follows. */
  sourceWxId?: MomentSource['wxId']
}

export async function queryVovWxSns(options?: { isReading: boolean }): Promise<MomentsFollowConfig> {
  const { data } = await query<MomentsFollowConfig | null>('/api/vov/cloudConfig/queryVovWxSns', {}, options)
  // Where nothing is stored yet, all is off.
  return data ?? { id: 0 }
}
/** Switches it on or off, or binds a source. */
export const updateVovWxSns = (body: { id: number } & ({ enabled: 0 | 1 } | { bindSourceSnsId: MomentSource['id'] })) =>
  post('/api/vov/cloudConfig/updateVovWxSns', body)
/** The labels that the device's WeChat gives its friends. */
export const queryVovWxSnsTag = () => query<{ labelId: string | number; labelName: string }[]>('/api/vov/cloudConfig/queryVovWxSnsTag', {})
export const syncWxSnsTag = () => post('/api/vov/cloudConfig/syncWxSnsTag', {})

export const labelChips = ({ blockTags }: MomentsFollowConfig): Chip[] =>
  (blockTags ?? []).map(({ block_tag_id: id, block_tag_name: label }) => ({ label, value: String(id) }))

/** An empty word would match every moment. */
const wordsOf = (text?: string | null): string[] => (text ?? '').split(/[,\r\n]/).filter((word) => word.trim())
export const keywordChips = ({ blockKeyword }: MomentsFollowConfig): Chip[] =>
  wordsOf(blockKeyword).map((word) => ({ label: word, value: word }))

// The gateway takes whole new lists. They are made of the stored ones: the page may show a former one, where it couldn't be loaded anew.
type Change = (chips: Chip[]) => Chip[]
export async function changeLabels(change: Change): Promise<void> {
  const config = await queryVovWxSns({ isReading: false })
  const blockTags = change(labelChips(config)).map(({ label, value }) => ({ block_tag_id: value, block_tag_name: label }))
  await post('/api/vov/cloudConfig/updateVovWxSnsTag', { id: config.id, blockTags })
}
export async function changeKeywords(change: Change): Promise<void> {
  const config = await queryVovWxSns({ isReading: false })
  const blockKeyword = change(keywordChips(config))
    .map(({ value }) => value)
    .join(',')
  await post('/api/vov/cloudConfig/updateVovWxSnsKeyword', { id: config.id, blockKeyword })
}

/** The typed words in front of those that are there; or why they can't be added. */
export function withKeywords(typed: string, known: readonly Chip[]): { chips: Chip[]; problem?: string } {
  const words = [...wordsOf(typed).reverse(), ...known.map(({ value }) => value)]
  const chips = [...new Set(words)].map((word) => ({ label: word, value: word }))
  if (words.length === known.length) return { chips, problem: '关键词不能为空' }
  const twice = [...new Set(words.filter((word, place) => words.indexOf(word) < place))]
  return { chips, problem: twice.length ? `关键词【${twice.join(',')}】重复了` : undefined }
}

const minute = 60_000
const day = 24 * 60 * minute
const spans: [least: number, unit: number, name: string, half?: [count: number, text: string]][] = [
  [365 * day, 365 * day, '年'],
  [30 * day, 30 * day, '个月', [6, '半年']],
  [day, day, '天', [15, '半个月']],
  [60 * minute, 60 * minute, '小时'],
  [minute, minute, '分钟'],
]

/** How far a moment is from now: "刚刚", "3小时前", "半个月前", "2天后". */
export function formatRelativeTime(time: number): string {
  const distance = time - Date.now()
  const length = Math.abs(distance)
  const [, unit = 1, name, half] = spans.find(([least]) => length >= least) ?? []
  if (!name) return '刚刚'
  const count = Math.round(length / unit)
  return `${half?.[0] === count ? half[1] : `${count}${name}`}${distance > 0 ? '后' : '前'}`
}
