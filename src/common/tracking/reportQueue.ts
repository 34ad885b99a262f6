import { settings } from '@/base/settings'
import { runningVersion } from '@/common/phone/installedPackage'
import { session } from '@/common/service/session'
import { exchange } from '@/platform/http'
import { inShell } from '@/platform/shell'
import { standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { isAndroid, isIos } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import { TRACK_CONFIG, TRACK_FIELD_LIMIT, type TrackedEvent, truncateText } from './trackConfig'

const { MAX_BATCH, QUEUE_LIMIT, PERSIST_KEY } = TRACK_CONFIG

/** How reports name the phone's system. Nothing on one whose users aren't tracked, nor in a browser that plays no phone. */
export function resolvePlatform(): 1 | 2 | undefined {
  if (!inShell() && !standIns.tracking) return undefined
  if (isAndroid()) return 1
  return isIos() ? 2 : undefined
}

const isEvent = (value: unknown): value is TrackedEvent => Boolean(Object(value).name && Object(value).ts)

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms))

/** Holds the events until the gateway has them, also after the app was killed. */
export class ReportQueue {
  /** So many waiting events are sent at once. */
  flushThreshold: number = TRACK_CONFIG.FLUSH_THRESHOLD
  /** As the phone calls it. */
  net = ''
  /** Operators want to see in the console what goes out. */
  debug = false
  /** The oldest first. */
  private queue: TrackedEvent[] = []
  /** In the report that is under way. They stay stored until the gateway has them. */
  private underWay: TrackedEvent[] = []
  private isFlushing = false
  private persistTimer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly isEnabled: () => boolean) {}

  log(...words: unknown[]): void {
    if (this.debug) console.log('[Track]', ...words)
  }

  /** What the last run hasn't sent. It stays stored until the next write. */
  restoreQueue(): void {
    const stored = storage.get(PERSIST_KEY)
    const events: unknown = Array.isArray(stored) ? stored : Object(stored).events
    if (Array.isArray(events)) this.queue = [...events.filter(isEvent).slice(-QUEUE_LIMIT), ...this.queue]
  }

  enqueue(event: TrackedEvent): void {
    this.queue = [...this.queue, event].slice(-QUEUE_LIMIT)
    this.persistQueue()
    if (this.queue.length >= this.flushThreshold) void this.flush()
  }

  /** A burst of events is written once. */
  persistQueue(immediate = false): void {
    clearTimeout(this.persistTimer)
    if (!immediate) {
      this.persistTimer = setTimeout(() => this.persistQueue(true), TRACK_CONFIG.PERSIST_DEBOUNCE)
      return
    }
    const events = [...this.underWay, ...this.queue].slice(-QUEUE_LIMIT)
    if (events.length) storage.set(PERSIST_KEY, { v: 1, events })
    else storage.remove(PERSIST_KEY)
  }

  /** Operators don't want them any more. */
  clear(): void {
    this.queue = []
    this.underWay = []
    this.persistQueue(true)
  }

  /** Sends the oldest events. A failure puts them back; the next occasion tries again. */
  async flush(): Promise<void> {
    if (this.isFlushing || !this.isEnabled() || !this.queue.length) return
    const deviceId = session.device().deviceId.trim()
    if (!deviceId) return this.log('deviceId 未就绪，缓冲等待', this.queue.length)
    this.isFlushing = true
    this.underWay = this.queue.splice(0, MAX_BATCH)
    try {
      await this.send(this.underWay, deviceId)
      this.log('上报成功', this.underWay.length, '条')
    } catch (error) {
      this.log('上报失败，回队', (error as Error).message)
      this.queue = [...this.underWay, ...this.queue].slice(-QUEUE_LIMIT)
    }
    this.underWay = []
    this.isFlushing = false
    this.persistQueue(true)
  }

  /** The app is left, and may not come back: a few reports in a row. */
  async flushAll(): Promise<void> {
    let started = 0
    while (this.isEnabled() && this.queue.length) {
      if (this.isFlushing) {
        await pause(50)
        continue
      }
      if (started++ === TRACK_CONFIG.FLUSH_ALL_MAX_BATCHES) return
      void this.flush()
      await pause(100)
    }
  }

  /** Past the request client: no signature, no envelope, no word to the user. */
  private async send(events: TrackedEvent[], deviceId: string): Promise<void> {
    const { deviceBrand, brand, deviceModel, model } = useSystemStore().systemInfo
    const body = JSON.stringify({
      platform: resolvePlatform(),
      appVersion: truncateText(runningVersion(), TRACK_FIELD_LIMIT.appVersion),
      manufacturer: truncateText(deviceBrand || brand, TRACK_FIELD_LIMIT.manufacturer),
      model: truncateText(deviceModel || model, TRACK_FIELD_LIMIT.model),
      net: truncateText(this.net, TRACK_FIELD_LIMIT.net),
      events,
    })
    this.log('发送', body)
    const accessToken = session.accessToken()
    const { status } = await exchange({
      method: 'POST',
      url: settings.apiUrl + TRACK_CONFIG.URL,
      headers: {
        'Content-Type': 'application/json',
        app_device_id: deviceId,
        app_store_channel: truncateText(session.device().appStoreChannel, TRACK_FIELD_LIMIT.storeChannel),
        ...(accessToken && { accessToken }),
      },
      body,
      timeout: TRACK_CONFIG.REQUEST_TIMEOUT,
    })
    if (status < 200 || status > 299) throw new Error(`status ${status}`)
  }
}
