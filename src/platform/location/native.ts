import { Geolocation } from '@capacitor/geolocation'
import { shellSystem } from '../shell'
import type { Position } from '.'

const options = { timeout: 10_000 }

export const getPosition = async (): Promise<Position> => {
  const { coords } = await Geolocation.getCurrentPosition(options).catch((error) => {
    // The second: refused. The web view would ask once more, and Android takes a second refusal for good.
    if (shellSystem() === 'ios' || error.code === 'OS-PLUG-GLOC-0003') throw error
    // On Android the plugin needs Google's services, which most phones sold in China lack. The web view asks the system itself.
    return new Promise<GeolocationPosition>((done, fail) => navigator.geolocation.getCurrentPosition(done, fail, options))
  })
  return { latitude: coords.latitude, longitude: coords.longitude }
}
