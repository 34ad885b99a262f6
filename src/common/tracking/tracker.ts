import { isPrivacyAgreed } from '@/base/privacy'
import { randomId } from '@/base/randomId'
import { shareRunning } from '@/common/requests/shareRunning'
import { getByKey } from '@/common/service/systemParam'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'
import { getNetworkType, onNetworkChange } from '@/platform/network'
import { nav, onTabSwitch } from '@/router'
import type { Query } from '@/router/types'
import {
  ACTION_LABELS,
  buildElementKey,
  type Extra,
  type HomeElement,
  homeEntryName,
  type POPUP_LABELS,
  popupElementKey,
  resolveJumpTarget,
} from './elementKeys'
import { CUSTOM, isTracking, TRACK_EVENT, type TrackEventName } from './events'
import { PageViews } from './pageViews'
import { withoutTokens } from './reportedQuery'
import { ReportQueue, resolvePlatform } from './reportQueue'
import {
  DEFAULT_TRACK_MODULES,
  numberWithin,
  TRACK_CONFIG,
  TRACK_EVENT_RULES,
  TRACK_FIELD_LIMIT,
  type TrackedEvent,
  type TrackModule,
  truncateText,
} from './trackConfig'

interface EventFields {
  /** A route or a display name. */
  page?: string
  referrer?: string
  elementKey?: string
  durationMs?: number
  props?: object
}

const propsText = (props: object | undefined): string | undefined => {
  const text = truncateText(withoutTokens(JSON.stringify(props ?? {})), TRACK_FIELD_LIMIT.props)
  return text === '{}' ? undefined : text
}

const configKey = 'app.buried.point.data.config'

/** Reports what users do once the operators have switched tracking on. Earlier events are dropped. */
export class Tracker {
  private initialized = false
  private remoteEnabled = false
  private modules = { ...DEFAULT_TRACK_MODULES }
  private flushInterval: number = TRACK_CONFIG.FLUSH_INTERVAL
  private flushTimer: ReturnType<typeof setInterval> | undefined

  private readonly bootTs = Date.now()
  private launchEmitted = false
  private sessionId = ''
  /** When the app came to the foreground in this session. Undefined while it is in the background. */
  private sessionStartTs: number | undefined
  private hiddenAt: number | undefined
  /** The banners that have been reported in this session, as each is reported only once. */
  private readonly exposureSeen = new Set<string>()

  private readonly queue = new ReportQueue(() => this.enabled)
  private readonly pages = new PageViews((name, fields) => this.trackEvent(name, fields))

  get enabled(): boolean {
    return this.initialized && this.remoteEnabled && isPrivacyAgreed() && resolvePlatform() !== undefined
  }

  init(): void {
    if (this.initialized || !resolvePlatform()) return
    this.initialized = true
    this.queue.restoreQueue()
    const setNet = (type: string): void => {
      this.queue.net = type || this.queue.net
    }
    getNetworkType().then(setNet, () => {})
    onNetworkChange(setNet)
    onTabSwitch((route) => this.trackTabClick(route))
    this.restartFlushTimer()
    this.fetchRemoteConfig()
  }

  private restartFlushTimer(): void {
    clearInterval(this.flushTimer)
    this.flushTimer = setInterval(() => void this.queue.flush(), this.flushInterval)
  }

  /**
   * Loads the operators' settings. The launch and the first `onAppShow` need them at the same time and share one
   * request. If it fails, nothing changes.
   */
  private readonly fetchRemoteConfig = shareRunning(async () => {
    try {
      const { data } = await getByKey(configKey)
      this.applyRemoteConfig(parseRemoteSetting<unknown>(data, null, { key: configKey }))
    } catch (error) {
      this.queue.log('远程配置读取失败', (error as Error).message)
    }
  })

  applyRemoteConfig(config: unknown): void {
    const { enabled, debug, flushThreshold, flushIntervalMs, pages, modules } = Object(config)
    const wasOn = this.remoteEnabled
    this.remoteEnabled = enabled === true
    isTracking.value = this.remoteEnabled
    // Without a boolean the setting is damaged. The waiting events are kept, as they may still be wanted.
    if (typeof enabled !== 'boolean') return
    this.queue.debug = debug === true
    // The launch couldn't be reported when it happened, because tracking wasn't switched on yet.
    if (enabled && Date.now() - this.bootTs <= 60_000) this.reportLaunch({ delayed: true })

    const { THRESHOLD_MIN, THRESHOLD_MAX, INTERVAL_MIN, INTERVAL_MAX } = TRACK_CONFIG
    this.queue.flushThreshold = numberWithin(flushThreshold, THRESHOLD_MIN, THRESHOLD_MAX) ?? this.queue.flushThreshold
    const interval = numberWithin(flushIntervalMs, INTERVAL_MIN, INTERVAL_MAX) ?? this.flushInterval
    if (interval !== this.flushInterval) {
      this.flushInterval = interval
      this.restartFlushTimer()
    }
    if (Array.isArray(pages)) this.pages.setPageFilter(pages)
    for (const name of Object.keys(this.modules) as TrackModule[]) {
      const wanted = Object(modules)[name]
      if (typeof wanted === 'boolean') this.modules[name] = wanted
    }
    if (!enabled) this.queue.clear()
    else if (!wasOn && this.hiddenAt === undefined) this.reportPageOnTop()
    this.queue.log('远程配置已生效', config)
  }

  /** Reports the page on top, which was opened before tracking was switched on. */
  private reportPageOnTop(): void {
    const page = nav.pages().at(-1)
    if (page) this._onPageShow(page.route, page.query)
  }

  private ensureSession(): string {
    if (!this.sessionId) {
      this.sessionId = randomId().replaceAll('-', '')
      this.sessionStartTs = Date.now()
      this.exposureSeen.clear()
    }
    return this.sessionId
  }

  private reportLaunch(extra?: object): void {
    if (this.launchEmitted) return
    this.launchEmitted = true
    this.trackEvent(TRACK_EVENT.APP_LAUNCH, { props: { cold: true, ...extra } })
  }

  onAppLaunch(): void {
    if (this.enabled) this.reportLaunch()
  }

  /** Runs each time the app comes to the foreground. */
  onAppShow(): void {
    if (!this.initialized) return
    const { hiddenAt } = this
    this.hiddenAt = undefined
    this.fetchRemoteConfig()
    if (!this.enabled) return
    this.ensureSession()
    const backgroundMs = hiddenAt === undefined ? 0 : Date.now() - hiddenAt
    if (backgroundMs >= TRACK_CONFIG.SESSION_TIMEOUT) {
      this.sessionId = ''
      this.launchEmitted = true
      this.trackEvent(TRACK_EVENT.APP_LAUNCH, { props: { cold: false, backgroundMs } })
    } else if (hiddenAt !== undefined) this.sessionStartTs = Date.now()
    this.reportLaunch()
  }

  /** Also runs while tracking is switched off, so that time in the background never counts as usage. */
  onAppHide(): void {
    if (!this.initialized) return
    this.pages.closeSegment()
    if (this.sessionStartTs !== undefined)
      this.trackEvent(TRACK_EVENT.SESSION_END, { durationMs: Date.now() - this.sessionStartTs })
    this.sessionStartTs = undefined
    this.hiddenAt = Date.now()
    this.leave()
  }

  onAppExit(): void {
    if (this.initialized) this.leave()
  }

  private leave(): void {
    this.queue.persistQueue(true)
    void this.queue.flushAll()
  }

  /**
   * `module` is the switch with which operators can turn the event off. By default it is the
   * one in `TRACK_EVENT_RULES`.
   */
  trackEvent(
    name: TrackEventName,
    { page, referrer, elementKey, durationMs, props }: EventFields,
    module?: TrackModule,
  ): void {
    const rule = TRACK_EVENT_RULES[name]
    if (!this.enabled || !this.modules[module ?? rule.module]) return
    const event: TrackedEvent = {
      name,
      ts: Date.now(),
      sessionId: this.ensureSession(),
      page: page && truncateText(this.pages.translatePage(page), TRACK_FIELD_LIMIT.page),
      referrer: referrer && truncateText(this.pages.translatePage(referrer), TRACK_FIELD_LIMIT.referrer),
      elementKey: elementKey && truncateText(elementKey, TRACK_FIELD_LIMIT.elementKey),
      durationMs: durationMs === undefined ? undefined : Math.max(0, Math.round(durationMs)),
      props: propsText(props),
    }
    if (rule.needs.every((field) => event[field])) this.queue.enqueue(event)
  }

  /** Call this with the page that the user sees now. Calling it again for the same page has no effect. */
  _onPageShow(route: string, query: Query = {}): void {
    if (this.enabled && route) this.pages.show(route, query)
  }

  /** Gives the page at this path another name in the reports for the next 10 s. */
  markPageAlias(path: string, name: string): void {
    this.pages.markPageAlias(path, name)
  }

  /** `tab` is the tab's route or "midButton". */
  trackTabClick(tab: string, props?: object): void {
    this.trackEvent(TRACK_EVENT.TAB_CLICK, {
      elementKey: tab === 'midButton' ? '红包' : this.pages.translatePage(tab),
      props,
    })
  }

  trackHomeElement(event: TrackEventName, module: string, item?: HomeElement | null, extra: Extra = {}): void {
    const { id = null, name, title, code = null, type: jumpType = null } = item ?? {}
    const target = resolveJumpTarget(item ?? null)
    const props = { module, name: name ?? title ?? '', id, code, jumpType, ...extra, ...(target && { target }) }
    if (event !== TRACK_EVENT.BANNER_EXPOSURE && module !== 'platformTab') {
      this.pages.noteHomeEntry(homeEntryName(module, item ?? null, extra))
    }
    const elementKey = buildElementKey(module, item ?? null, extra)
    this.trackEvent(event, { page: 'pages/home/index', elementKey, props }, 'homeClick')
  }

  /** Reports that a banner has become visible, once per session. */
  trackHomeBannerExposure(module: string, item: HomeElement, extra: Extra = {}): void {
    const key = buildElementKey(module, item, extra)
    if (!this.enabled || this.exposureSeen.has(key)) return
    this.trackHomeElement(TRACK_EVENT.BANNER_EXPOSURE, module, item, extra)
    // Added after the event, because that may start a new session, which clears the set.
    this.exposureSeen.add(key)
  }

  trackPopupEvent(
    popupType: keyof typeof POPUP_LABELS,
    id: string | number,
    action: keyof typeof ACTION_LABELS,
    extra: Extra = {},
  ): void {
    const elementKey = popupElementKey(popupType, id, action, extra)
    this.trackEvent(CUSTOM, { elementKey, props: { popupType, id, action, ...extra } }, 'popup')
  }

  trackFloatIcon(iconId: string, action: 'click' | 'close', extra: { name: string }): void {
    const elementKey = `悬浮图标:${extra.name.trim() || iconId}-${ACTION_LABELS[action]}`
    this.trackEvent(CUSTOM, { elementKey, props: { iconId, action, ...extra } }, 'floatIcon')
  }

  trackCustom(elementKey: string, props?: object): void {
    this.trackEvent(CUSTOM, { elementKey, props })
  }
}
