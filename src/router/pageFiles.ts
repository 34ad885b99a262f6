import { type Component, ref } from 'vue'
import { insist } from '@/base/insist'
import { within } from '@/base/timeLimit'
import type { PageRoute } from './pageTable'

/** Since the last file that was missing: whether the app starts anew for it. */
let isRestarting = Promise.resolve(false)

/** A page that was open before is there at once: importing its file again would take another frame. */
const loaded = new Map<PageRoute, Component>()

/** For the page that comes with the start. */
export const keepPage = (route: PageRoute, page: Component): void => void loaded.set(route, page)

async function importPage(route: PageRoute): Promise<Component> {
  try {
    const { pageImports } = await insist(() => import('./pageImports'), 2)
    const read = pageImports[`../${route}.vue`]
    if (!read) throw new Error(`pageImports.ts finds no file for the page ${route}`)
    const page = (await insist(read, 2)).default
    loaded.set(route, page)
    return page
  } catch (error) {
    if (await isRestarting) return new Promise(() => {})
    throw error
  }
}

let loadParts = async (): Promise<void> => {}

/** What most pages draw with comes together with the first that is opened: after it, the page would show without. */
export function loadWithPages(load: typeof loadParts): void {
  loadParts = load
}

export const loadPage = (route: PageRoute): Component | Promise<Component> =>
  loaded.get(route) ?? Promise.all([importPage(route), loadParts()]).then(([page]) => page)

/** For a page that is likely to be opened next. */
export const preparePage = (route: PageRoute): void => void importPage(route).catch(() => {})

/** All builds that have started anew. With the last alone it might never end: while a release goes out, hosts can differ in theirs. */
const reloadedKey = 'reloadedFor'
const reloadedFor = (): string => sessionStorage.getItem(reloadedKey) ?? ''
/** The user asks for a file again: by now all hosts may have the same build. */
export const allowRestart = (): void => sessionStorage.removeItem(reloadedKey)

/**
 * Whether the start page names other files than this one, whose name holds the build's hash. A file can also fail without that: Safari
 * drops those that are on their way when the user leaves for another address, and a reload would bring him back.
 */
async function isOutdated(): Promise<boolean> {
  const startPage = await fetch(location.pathname, { cache: 'no-store' })
  return startPage.ok && !(await startPage.text()).includes(import.meta.url.replace(/.*\//, ''))
}

/** The app would start anew for a missing file, but for what the user is doing. */
export const isHeldBack = ref(false)

async function restart(isBusy: () => boolean): Promise<boolean> {
  // On a network that hangs, too, the page soon says that it couldn't be loaded.
  const outdated = await within(5000, 'No answer', isOutdated()).catch(() => false)
  isHeldBack.value = outdated && isBusy()
  if (!outdated || isHeldBack.value) return false
  sessionStorage.setItem(reloadedKey, reloadedFor() + import.meta.url)
  location.reload()
  return true
}

/**
 * After a release an open app asks for files that are gone. It starts anew with the new ones, once for each build, and not while that would
 * cost the user something. What is missing then shows as a page that failed to load.
 */
export function reloadWhenOutdated(isBusy: () => boolean): void {
  addEventListener('vite:preloadError', () => {
    if (navigator.onLine && !reloadedFor().includes(import.meta.url)) isRestarting = restart(isBusy)
  })
}
