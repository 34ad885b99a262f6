import { bus } from '@/base/bus'
import { onNetworkChange } from '@/platform/network'

/** The browser's sign for a broken picture is hidden, unless a text stands there for it. */
function mark({ type, target }: Event): void {
  if (target instanceof HTMLImageElement) target.toggleAttribute('data-missing', type === 'error')
}

function loadMissing(): void {
  for (const picture of document.images) {
    const src = picture.getAttribute('src')
    if (src && picture.complete && !picture.naturalWidth) picture.setAttribute('src', src)
  }
}

/** Pictures that couldn't be loaded come once there is a network, or the gateway answers again. */
export function followPictures(): void {
  document.addEventListener('error', mark, true)
  document.addEventListener('load', mark, true)
  bus.on('connection:back', loadMissing)
  onNetworkChange((type) => type !== 'none' && loadMissing())
}
