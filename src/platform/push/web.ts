import { standIns, watchStandIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { PushPlugin } from './plugin'

export const getClientId: PushPlugin['getClientId'] = async () => {
  if (!standIns.pushClientId) throw new Unavailable('The push service')
  return { clientId: standIns.pushClientId }
}

/** In a browser the app shows no notifications. */
export const clearNotifications: PushPlugin['clearNotifications'] = async () => {}

export const setBadge: PushPlugin['setBadge'] = async ({ count }) => {
  if (!navigator.setAppBadge) throw new Unavailable("A badge on the app's icon")
  await navigator.setAppBadge(count)
}

export const addListener: PushPlugin['addListener'] = async (_, listener) => {
  const notify = (payload: unknown): void => {
    standIns.pushPayload = undefined
    listener({ data: { payload } })
  }
  if (standIns.pushPayload !== undefined) notify(standIns.pushPayload)
  const stop = watchStandIns((changes) => {
    if ('pushPayload' in changes) notify(changes.pushPayload)
  })
  return { remove: async () => stop() }
}
