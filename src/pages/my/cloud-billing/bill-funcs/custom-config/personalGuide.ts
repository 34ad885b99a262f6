import { post, query } from '@/common/service/client'

/** How the device changes and filters the messages that it reposts. */
export interface PersonalGuideConfig {
  /** 1: replaces links with the user's own, for which they get commission. */
  convertLinkEnabled: number
  /** If a link can't be replaced: 0 keeps the original link, 1 drops the message, 2 removes the link. */
  convertFailStrategy: number
  followEveryoneEnabled: number
  /** 1: removes the whole paragraph that contains a sensitive word, not only the word. */
  filterParagraphEnabled: number
  filterImageEnabled: number
  filterStickerEnabled: number
  keywordReplace: { keyword_content: string; replace_content: string }[]
  sensitiveWord: { word: string }[]
}

/**
 * The defaults if nothing is stored yet. They replace links, so that a first save doesn't end the
 * user's commission by accident.
 */
const defaults: PersonalGuideConfig = {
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
  if (!data) return { ...defaults, keywordReplace: [], sensitiveWord: [] }
  const number = (name: keyof PersonalGuideConfig) => Number(data[name] ?? defaults[name])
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

/** Trims the words and removes empty rows. */
export function cleanConfig(config: PersonalGuideConfig): PersonalGuideConfig {
  return {
    ...config,
    keywordReplace: config.keywordReplace
      .map((row) => ({ keyword_content: row.keyword_content.trim(), replace_content: row.replace_content.trim() }))
      .filter((row) => row.keyword_content || row.replace_content),
    sensitiveWord: config.sensitiveWord.map(({ word }) => ({ word: word.trim() })).filter(({ word }) => word),
  }
}

/** The toast if the replacements can't be saved, otherwise undefined. */
export function replacementProblem(config: PersonalGuideConfig): string | undefined {
  const rows = cleanConfig(config).keywordReplace
  if (rows.some((row) => !row.keyword_content || !row.replace_content)) return '请检查关键词是否完整'
  if (new Set(rows.map((row) => row.keyword_content)).size < rows.length) return '关键词左侧不能重复'
}
