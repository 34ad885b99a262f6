/**
 * Highlights every occurrence of a word in sanitized markup, ignoring case. Only searches the visible text,
 * never tags or attributes.
 */
export function markWord(markup: string, word: string): string {
  if (!word.trim()) return markup
  const holder = document.createElement('template')
  holder.innerHTML = markup
  const literal = new RegExp(`(${word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')})`, 'gi')
  const walker = document.createTreeWalker(holder.content, NodeFilter.SHOW_TEXT)
  const texts: Text[] = []
  while (walker.nextNode()) texts.push(walker.currentNode as Text)
  for (const text of texts) {
    // Every second part is an occurrence of the word.
    const parts = text.data.split(literal)
    if (parts.length < 2) continue
    const nodes = parts.map((part, index) => {
      if (index % 2 === 0) return part
      const found = document.createElement('span')
      found.className = 'rich-text-marked'
      found.textContent = part
      return found
    })
    text.replaceWith(...nodes)
  }
  return holder.innerHTML
}
