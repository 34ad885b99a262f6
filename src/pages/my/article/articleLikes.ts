import { storage } from '@/platform/storage'
import { keyOf } from './articles'

/** The likes of an article. They are stored on this phone only. */
export interface ArticleLikeRecord {
  likeValue: number
  isLike: boolean
}

const key = 'articleLike'
const save = (path: string, record: ArticleLikeRecord): ArticleLikeRecord => {
  storage.set(key, { ...Object(storage.get(key)), [keyOf(path)]: record })
  return record
}

/** Returns the likes of an article. One that is opened for the first time starts with a random number of them. */
export function loadArticleLike(path: string): ArticleLikeRecord {
  const stored = Object(storage.get(key))[keyOf(path)] as ArticleLikeRecord | undefined
  if (Number.isInteger(stored?.likeValue)) return stored!
  return save(path, { likeValue: Math.floor(200 + 9800 * Math.random()), isLike: false })
}

export const toggleArticleLike = (path: string, { likeValue, isLike }: ArticleLikeRecord): ArticleLikeRecord =>
  save(path, { likeValue: likeValue + (isLike ? -1 : 1), isLike: !isLike })
