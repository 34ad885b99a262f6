import { bus } from '@/base/bus'

function loadAgain(picture: HTMLImageElement): void {
  const src = picture.getAttribute('src')
  if (src && picture.isConnected && picture.complete && !picture.naturalWidth) picture.setAttribute('src', src)
}
export const reloadMissingPictures = () => document.querySelectorAll('img').forEach(loadAgain)

/**
 * How often each picture has failed in a row. After four failures it isn't retried, because the
 * gateway may not have it.
 */
const failures = new WeakMap<HTMLImageElement, number>()

/**
 * Marks pictures that failed to load. `frame.css` hides the browser's icon for those, unless they have an alternative
 * text. Retries after a while, because the network may be weak.
 */
function handleLoadOrError({ type, target }: Event): void {
  if (!(target instanceof HTMLImageElement)) return
  const hasFailed = type === 'error'
  target.toggleAttribute('data-missing', hasFailed)
  const times = hasFailed ? (failures.get(target) ?? 0) + 1 : 0
  failures.set(target, times)
  if (times > 0 && times < 4) setTimeout(loadAgain, 500 * 4 ** times, target)
}

/**
 * Retries pictures that failed to load, also when the gateway can be reached again. `networkPoll.ts` does so
 * when the network is back.
 */
export function watchMissingPictures(): void {
  document.addEventListener('error', handleLoadOrError, true)
  document.addEventListener('load', handleLoadOrError, true)
  bus.on('connection:back', reloadMissingPictures)
}
