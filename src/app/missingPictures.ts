import { bus } from '@/base/bus'

function loadAgain(picture: HTMLImageElement): void {
  const src = picture.getAttribute('src')
  if (src && picture.isConnected && picture.complete && !picture.naturalWidth) picture.setAttribute('src', src)
}
export const loadMissing = () => document.querySelectorAll('img').forEach(loadAgain)

/** How often each has failed in a row. One that the gateway doesn't have stays missing. */
const failures = new WeakMap<HTMLImageElement, number>()

/** The browser's sign for a broken picture is hidden, unless a text stands there for it. On a weak network it may come a little later. */
function follow({ type, target }: Event): void {
  if (!(target instanceof HTMLImageElement)) return
  const hasFailed = type === 'error'
  target.toggleAttribute('data-missing', hasFailed)
  const times = hasFailed ? (failures.get(target) ?? 0) + 1 : 0
  failures.set(target, times)
  if (times > 0 && times < 4) setTimeout(loadAgain, 500 * 4 ** times, target)
}

/** Pictures that couldn't be loaded come once there is a network, or the gateway answers again. */
export function followPictures(): void {
  document.addEventListener('error', follow, true)
  document.addEventListener('load', follow, true)
  bus.on('connection:back', loadMissing)
}
