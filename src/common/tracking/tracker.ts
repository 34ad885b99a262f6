import { routeOf } from '@/router'
import type { Query } from '@/router/types'
import { reportedQuery } from './reportedQuery'

export const TRACK_EVENT = {
  /** Clicks that have no event of their own. */
  CUSTOM: 'custom_event',
  CHANNEL_ICON_CLICK: 'channel_icon_click',
  ACTIVITY_ENTRY_CLICK: 'activity_entry_click',
  BANNER_CLICK: 'banner_click',
} as const
export const { CUSTOM } = TRACK_EVENT

type Properties = Record<string, unknown>

export interface TrackedEvent {
  event: string
  /** What it is about, in the words of the reports. */
  name: string
  properties: Properties
}

const most = 100
const aliasLife = 10_000
const aliases = new Map<string, { title: string; until: number }>()
let lastRoute = ''

/** Notes what users do. Nothing sends it yet: the newest events are kept while the app runs. */
export const tracker = {
  events: [] as TrackedEvent[],

  record(event: string, name: string, properties: Properties = {}): void {
    this.events.push({ event, name, properties })
    if (this.events.length > most) this.events.shift()
  },

  init(): void {},
  onAppLaunch(): void {
    this.record('app_launch', '')
  },
  onAppShow(): void {},
  onAppHide(): void {},
  onAppExit(): void {},

  /** The page on top; telling it again changes nothing. */
  _onPageShow(route: string, query: Query = {}): void {
    if (route === lastRoute) return
    lastRoute = route
    const alias = aliases.get(route)
    this.record('page_view', alias && alias.until > Date.now() ? alias.title : route, {
      path: route,
      query: reportedQuery({ route, query }),
    })
  },

  /** Gives the page of `url` this title in the reports, for the next 10 s. */
  markPageAlias(url: string, title: string): void {
    if (routeOf(url) && title) aliases.set(routeOf(url), { title, until: Date.now() + aliasLife })
  },

  trackCustom(name: string, properties?: Properties): void {
    this.record(CUSTOM, name, properties)
  },

  trackTabClick(name: string, properties?: Properties): void {
    this.record('tab_click', name === 'midButton' ? '红包' : name, properties)
  },
}
