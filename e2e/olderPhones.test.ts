import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { BrowserContext, Route } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { useApp } from './app'
import { testEveryPage } from './everyPage'

/*
 * iOS 14 and Android's WebView 87 are the oldest versions that the app supports (docs/architecture.md). If one of these
 * tests fails, the app uses a newer feature: write it in another way, or add the missing function to
 * src/base/olderPhones.ts.
 */

useApp()

/** Features that only later versions have, by the object that contains them. */
const newer = {
  'Array.prototype': 'at findLast findLastIndex toReversed toSorted toSpliced with',
  'Int8Array.prototype.__proto__': 'at findLast findLastIndex toReversed toSorted with toBase64 toHex',
  'String.prototype': 'at isWellFormed toWellFormed',
  'Set.prototype': 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
  'ResizeObserverEntry.prototype': 'borderBoxSize contentBoxSize devicePixelContentBoxSize',
  'CanvasRenderingContext2D.prototype': 'roundRect reset',
  'Element.prototype': 'checkVisibility',
  'HTMLElement.prototype': 'popover showPopover hidePopover',
  'AbortSignal.prototype': 'throwIfAborted reason',
  'Crypto.prototype': 'randomUUID',
  AbortSignal: 'abort any timeout',
  Array: 'fromAsync',
  Map: 'groupBy',
  Object: 'groupBy hasOwn',
  Promise: 'withResolvers try',
  URL: 'canParse parse',
  window:
    'structuredClone navigation scheduler requestIdleCallback reportError Iterator URLPattern EyeDropper CompressionStream',
}

/** CSS properties that these phones don't know. They may be used where the page looks right without them. */
const newerButHarmless =
  /(?<=[;{(])(contain|content-visibility|overscroll-behavior[\w-]*|scrollbar-gutter|text-wrap|hyphens)(?=:)/g

async function makeOld(context: BrowserContext): Promise<void> {
  await context.addInitScript(`for (const [owner, names] of Object.entries(${JSON.stringify(newer)}))
    for (const name of names.split(' ')) delete eval(owner)[name]`)
  async function rewrite(route: Route) {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replace(newerButHarmless, 'unknown-$1') })
  }
  // A style sheet may still be loading when its app closes.
  await context.route(/\.css$/, (route) => rewrite(route).catch(() => {}))
}

testEveryPage(() => ({ prepare: makeOld }))

test('no built file contains CSS that these phones would show differently, or a regular expression that breaks the whole script', () => {
  const styles = [
    /:has\(|:where\(|color-mix\(|oklch\(|@layer|@container|@scope|[;{](aspect-ratio|translate|rotate|scale):|\d[sdl]v[hw]\b/,
    // These are allowed after an older equivalent: see `olderStyles` in vite.config.ts.
    /[;{]inset:[^;}]*var\(/,
    /(?<!word-break:break-word;)overflow-wrap:anywhere/,
    /(?<=[;{]([\w-]+):)(?<!\1:[^;}]*;\1:)\dr?lh\b/,
  ]
  const folder = join(inject('builtApp'), 'assets')
  const found = (extension: string, text: RegExp) =>
    readdirSync(folder)
      .filter((name) => name.endsWith(extension))
      .flatMap((name) => {
        const content = readFileSync(join(folder, name), 'utf8')
        const at = content.search(text)
        return at < 0 ? [] : [`${name}: ${content.slice(at, at + 60)}`]
      })
  expect([...styles.flatMap((style) => found('.css', style)), ...found('.js', /\(\?<[=!]/)]).toEqual([])
})
