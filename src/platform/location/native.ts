import { Geolocation } from '@capacitor/geolocation'
import { withTimeout } from '@/base/withTimeout'
import { AndroidApp } from '../apps/plugin'
import { shellSystem } from '../shell'
import type { Position } from '.'

const timeout = 10_000

/**
 * Uses the web view's geolocation, which asks the system itself. The plugin needs Google's services, which most
 * phones sold in China lack.
 */
async function findOnAndroid(): Promise<{ coords: Position }> {
  // The web view would request a missing permission without an explanation, and Android treats a
  // second refusal as permanent.
  if ((await AndroidApp.checkPermissions()).coarseLocation !== 'granted')
    throw new Error('The user has not allowed access to the location')
  return new Promise((done, fail) => navigator.geolocation.getCurrentPosition(done, fail, { timeout }))
}

async function findOnIphone(): Promise<{ coords: Position }> {
  // Requested first, so that the time limit doesn't include the time in which the user answers the system.
  await Geolocation.requestPermissions()
  try {
    return await withTimeout(Geolocation.getCurrentPosition(), timeout)
  } catch (error) {
    // After a failure the plugin doesn't respond any more until a watch is cleared. That watch needn't exist.
    await Geolocation.clearWatch({ id: 'none' })
    throw error
  }
}

export const getPosition = async (): Promise<Position> => {
  const { coords } = await (shellSystem() === 'ios' ? findOnIphone() : findOnAndroid())
  return { latitude: coords.latitude, longitude: coords.longitude }
}
