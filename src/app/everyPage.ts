import { tracker } from '@/common/tracking'
import { onEveryPage } from '@/router'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'
import { inBackground } from './inBackground'

export const fetchFloatIcons = (): void => inBackground('读取悬浮图标', () => usePageFloatIconStore().fetchIconConfig())

/** Tracks every page that is shown, and reloads the floating icons each time the home page is shown. */
export function followPages(): void {
  onEveryPage('show', ({ route, query }) => {
    tracker._onPageShow(route, query)
    if (route === 'pages/home/index') fetchFloatIcons()
  })
}
