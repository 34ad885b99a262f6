import { Geolocation } from '@capacitor/geolocation'
import { within } from '@/base/timeLimit'
import { AndroidApp } from '../apps/plugin'
import { shellSystem } from '../shell'
import type { Position } from '.'

const timeout = 10_000

/** The plugin needs Google's services, which most phones sold in China lack. The web view asks the system itself. */
async function findOnAndroid(): Promise<{ coords: Position }> {
  // The web view would ask for the permission without a reason, and Android takes a second refusal for good.
  if ((await AndroidApp.checkPermissions()).coarseLocation !== 'granted') throw new Error('The user has not allowed it')
  return new Promise((done, fail) => navigator.geolocation.getCurrentPosition(done, fail, { timeout }))
}

async function findOnIphone(): Promise<{ coords: Position }> {
  // The user may take his time to answer the system.
  await Geolocation.requestPermissions()
  try {
    return await within(timeout, 'The position takes too long', Geolocation.getCurrentPosition())
  } catch (error) {
    // After a failure the plugin answers nothing more, until a watch is cleared: it needn't be there.
    await Geolocation.clearWatch({ id: 'none' })
    throw error
  }
}

export const getPosition = async (): Promise<Position> => {
  const { coords } = await (shellSystem() === 'ios' ? findOnIphone() : findOnAndroid())
  return { latitude: coords.latitude, longitude: coords.longitude }
}
