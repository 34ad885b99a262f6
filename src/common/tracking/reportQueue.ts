import { promiseTimeout } from '@vueuse/core'
import { settings } from '@/base/settings'
import { runningVersion } from '@/common/phone/installedPackage'
import { session } from '@/common/service/session'
import { sendRequest } from '@/platform/http'
import { inShell } from '@/platform/shell'
import { standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { isAndroid, isIos } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import { TRACK_CONFIG, TRACK_FIELD_LIMIT, type TrackedEvent, truncateText } from './trackConfig'

const { MAX_BATCH, QUEUE_LIMIT, PERSIST_KEY } = TRACK_CONFIG

/**
 * Returns the number that reports use for the phone's system. Undefined on systems that aren't tracked, and in a
 * browser unless it simulates a phone with tracking.
 */
export function resolvePlatform(): 1 | 2 | undefined {
  if (!inShell() && !standIns.tracking) return undefined
  if (isAndroid()) return 1
  return isIos() ? 2 : undefined
}

const isEvent = (value: unknown): value is TrackedEvent => Boolean(Object(value).name && Object(value).ts)

/** Keeps the events until the gateway has received them, even if the app is killed in the meantime. */
export class ReportQueue {
  /** As soon as this number of events is waiting, they are sent. */
  flushThreshold: number = TRACK_CONFIG.FLUSH_THRESHOLD
  /** The network type, as the phone names it. */
  net = ''
  /** Operators can switch this on to see in the console what is sent. */
  debug = false
  /** Sorted from oldest to newest. */
  private queue: TrackedEvent[] = []
  /** The events that are being sent. They stay stored until the gateway has received them. */
  private sending: TrackedEvent[] = []
  private isFlushing = false
  private persistTimer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly isEnabled: () => boolean) {}

  log(...words: unknown[]): void {
    if (this.debug) console.log('[Track]', ...words)
  }

  /** Restores the events that the app hadn't sent when it was last closed. They stay stored until the next write. */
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

  /**
   * Writes the events to storage. Without `immediate` it waits a moment, so that a burst of
   * events is written only once.
   */
  persistQueue(immediate = false): void {
    clearTimeout(this.persistTimer)
    if (!immediate) {
      this.persistTimer = setTimeout(() => this.persistQueue(true), TRACK_CONFIG.PERSIST_DEBOUNCE)
      return
    }
    const events = [...this.sending, ...this.queue].slice(-QUEUE_LIMIT)
    if (events.length) storage.set(PERSIST_KEY, { v: 1, events })
    else storage.remove(PERSIST_KEY)
  }

  /** Removes all events, because operators have switched tracking off. */
  clear(): void {
    this.queue = []
    this.sending = []
    this.persistQueue(true)
  }

  /** Sends the oldest events. If that fails, they return to the queue and are sent with the next call. */
  async flush(): Promise<void> {
    if (this.isFlushing || !this.isEnabled() || !this.queue.length) return
    const deviceId = session.device().deviceId.trim()
    if (!deviceId) return this.log('deviceId 未就绪，缓冲等待', this.queue.length)
    this.isFlushing = true
    this.sending = this.queue.splice(0, MAX_BATCH)
    try {
      await this.send(this.sending, deviceId)
      this.log('上报成功', this.sending.length, '条')
    } catch (error) {
      this.log('上报失败，回队', (error as Error).message)
      this.queue = [...this.sending, ...this.queue].slice(-QUEUE_LIMIT)
    }
    this.sending = []
    this.isFlushing = false
    this.persistQueue(true)
  }

  /** Sends several reports in a row, because the user is leaving the app and may not return. */
  async flushAll(): Promise<void> {
    let started = 0
    while (this.isEnabled() && this.queue.length) {
      if (this.isFlushing) {
        await promiseTimeout(50)
        continue
      }
      if (started === TRACK_CONFIG.FLUSH_ALL_MAX_BATCHES) return
      started++
      void this.flush()
      await promiseTimeout(100)
    }
  }

  /**
   * Doesn't use the request client: reports have no signature, their responses have no envelope, and the user
   * sees no toast for a failure.
   */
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
    const { status } = await sendRequest({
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
