import { post, query } from '@/common/service/client'

/** How the device treats what it follows and posts. */
export interface PersonalGuideConfig {
  /** Links become the user's own. */
  convertLinkEnabled: number
  /** Where that fails: 0 the link as it is, 1 no message, 2 the message without it. */
  convertFailStrategy: number
  followEveryoneEnabled: number
  /** 1: the whole paragraph with a sensitive word goes. */
  filterParagraphEnabled: number
  filterImageEnabled: number
  filterStickerEnabled: number
  keywordReplace: { keyword_content: string; replace_content: string }[]
  sensitiveWord: { word: string }[]
}

/** Who has stored nothing yet earns from his links: switching that off is a choice of his own. */
const first: PersonalGuideConfig = {
  convertLinkEnabled: 1,
  convertFailStrategy: 0,
  followEveryoneEnabled: 0,
  filterParagraphEnabled: 0,
  filterImageEnabled: 0,
  filterStickerEnabled: 0,
  keywordReplace: [],
  sensitiveWord: [],
}

export async function queryPersonalGuideConfig(): Promise<PersonalGuideConfig> {
  const { data } = await query<Partial<PersonalGuideConfig> | null>('/api/vov/cloudConfig/queryPersonalGuideConfig', {})
  if (!data) return { ...first, keywordReplace: [], sensitiveWord: [] }
  const number = (name: keyof PersonalGuideConfig) => Number(data[name] ?? first[name])
  return {
    convertLinkEnabled: number('convertLinkEnabled'),
    convertFailStrategy: number('convertFailStrategy'),
    followEveryoneEnabled: number('followEveryoneEnabled'),
    filterParagraphEnabled: number('filterParagraphEnabled'),
    filterImageEnabled: number('filterImageEnabled'),
    filterStickerEnabled: number('filterStickerEnabled'),
    keywordReplace: (data.keywordReplace ?? []).map((row) => ({
      keyword_content: row.keyword_content ?? '',
      replace_content: row.replace_content ?? '',
    })),
    sensitiveWord: (data.sensitiveWord ?? []).map(({ word }) => ({ word: word ?? '' })),
  }
}

export const updatePersonalGuideConfig = (config: PersonalGuideConfig) =>
  post('/api/vov/cloudConfig/updatePersonalGuideConfig', cleanConfig(config))

/** Without blanks around the words, and without empty rows. */
export function cleanConfig(config: PersonalGuideConfig): PersonalGuideConfig {
  return {
    ...config,
    keywordReplace: config.keywordReplace
      .map((row) => ({ keyword_content: row.keyword_content.trim(), replace_content: row.replace_content.trim() }))
      .filter((row) => row.keyword_content || row.replace_content),
    sensitiveWord: config.sensitiveWord.map(({ word }) => ({ word: word.trim() })).filter(({ word }) => word),
  }
}

/** Why the replacements can't be saved, for a toast. */
export function replacementProblem(config: PersonalGuideConfig): string | undefined {
  const rows = cleanConfig(config).keywordReplace
  if (rows.some((row) => !row.keyword_content || !row.replace_content)) return '请检查关键词是否完整'
  if (new Set(rows.map((row) => row.keyword_content)).size < rows.length) return '关键词左侧不能重复'
}
