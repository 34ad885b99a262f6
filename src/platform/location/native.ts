import { Geolocation } from '@capacitor/geolocation'
import { AndroidApp } from '../apps/plugin'
import { shellSystem } from '../shell'
import type { Position } from '.'

const options = { timeout: 10_000 }

/** The user leaves the phone's location off; the time is over. */
const lastAnswers = ['OS-PLUG-GLOC-0009', 'OS-PLUG-GLOC-0010']

async function findOnAndroid(): Promise<{ coords: Position }> {
  // Both ways below would ask for the permission without a reason, and Android takes a second refusal for good.
  if ((await AndroidApp.checkPermissions()).coarseLocation !== 'granted') throw new Error('The user has not allowed it')
  return Geolocation.getCurrentPosition(options).catch((error) => {
    if (lastAnswers.includes(error.code)) throw error
    // The plugin needs Google's services, which most phones sold in China lack. The web view asks the system itself.
    return new Promise<GeolocationPosition>((done, fail) => navigator.geolocation.getCurrentPosition(done, fail, options))
  })
}

export const getPosition = async (): Promise<Position> => {
  const { coords } = await (shellSystem() === 'ios' ? Geolocation.getCurrentPosition(options) : findOnAndroid())
  return { latitude: coords.latitude, longitude: coords.longitude }
}
