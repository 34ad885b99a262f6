import { Geolocation } from '@capacitor/geolocation'
import type { Position } from '.'

export const getPosition = async (): Promise<Position> => {
  const { latitude, longitude } = (await Geolocation.getCurrentPosition({ timeout: 10_000 })).coords
  return { latitude, longitude }
}
