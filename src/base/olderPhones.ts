/**
 * Polyfills for functions that the app and its packages use and that are missing in iOS 14 or Android's WebView 87.
 * Must be imported before everything else. `e2e/olderPhones.test.ts` runs the built app without those functions, and
 * shows which polyfills are still missing.
 */
function add(owner: object, functions: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(functions))
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

function at<Item>(this: ArrayLike<Item>, index: number): Item | undefined {
  const whole = Math.trunc(index) || 0
  return this[whole < 0 ? this.length + whole : whole]
}
add(Array.prototype, {
  at,
  findLastIndex(this: unknown[], fits: (item: unknown, index: number, list: unknown[]) => unknown, self?: unknown) {
    for (let index = this.length - 1; index >= 0; index--) if (fits.call(self, this[index], index, this)) return index
    return -1
  },
})

add(Object, { hasOwn: (owner: object, name: PropertyKey) => Boolean(Object.getOwnPropertyDescriptor(owner, name)) })

add(URL, {
  canParse(address: string | URL, base?: string | URL) {
    try {
      return Boolean(new URL(address, base))
    } catch {
      return false
    }
  },
})

/** A `structuredClone` for plain data only. The app doesn't copy anything else. */
const copy = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(copy)
  if (value instanceof Date) return new Date(value)
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, copy(field)]))
}
add(globalThis, { structuredClone: copy })

// The size of an element with its padding and border. Without it, the guide on the home page would place its skip
// button as if that had no padding.
if (!('borderBoxSize' in ResizeObserverEntry.prototype))
  Object.defineProperty(ResizeObserverEntry.prototype, 'borderBoxSize', {
    get(this: ResizeObserverEntry) {
      const { offsetWidth, offsetHeight } = this.target as HTMLElement
      return [{ inlineSize: offsetWidth, blockSize: offsetHeight }]
    },
  })
