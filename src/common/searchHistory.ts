import { type Ref, ref } from 'vue'
import { storage } from '@/platform/storage'

const maxWords = 20

const histories = new Map<string, Ref<string[]>>()

/**
 * The words that the user has searched for, newest first. Each kind of search has its own history, which is saved under
 * `key`. All pages with the same key share it.
 */
export function useSearchHistory(key: string) {
  const words = histories.get(key) ?? ref<string[]>([])
  histories.set(key, words)
  const stored = storage.get(key)
  words.value = Array.isArray(stored) ? stored.filter((word) => typeof word === 'string') : []

  function add(word: string): void {
    if (!word) return
    words.value = [word, ...words.value.filter((known) => known !== word)].slice(0, maxWords)
    storage.set(key, words.value)
  }
  function clear(): void {
    words.value = []
    storage.remove(key)
  }
  return { words, add, clear }
}
