import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { Position } from '.'

export const getPosition = async (): Promise<Position> => {
  if (standIns.position === 'fails') throw new Error('The position is not known')
  if (standIns.position) return standIns.position
  // Missing on plain http, which phones use to open the development server.
  if (!navigator.geolocation) throw new Unavailable('The position')
  return new Promise((done, fail) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => done({ latitude, longitude }),
      ({ message }) => fail(new Error(message)),
      { timeout: 10_000 },
    ),
  )
}
