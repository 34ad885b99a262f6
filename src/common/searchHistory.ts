import { type Ref, ref } from 'vue'
import { storage } from '@/platform/storage'

const longest = 20

const histories = new Map<string, Ref<string[]>>()

/**
 * What was searched before, newest first. Each kind of search keeps its own under its storage key; all pages that show it follow what
 * one of them adds.
 */
export function useSearchHistory(key: string) {
  const words = histories.get(key) ?? ref<string[]>([])
  histories.set(key, words)
  const stored = storage.get(key)
  words.value = Array.isArray(stored) ? stored.filter((word) => typeof word === 'string') : []

  function add(word: string): void {
    if (!word) return
    words.value = [word, ...words.value.filter((known) => known !== word)].slice(0, longest)
    storage.set(key, words.value)
  }
  function clear(): void {
    words.value = []
    storage.remove(key)
  }
  return { words, add, clear }
}
