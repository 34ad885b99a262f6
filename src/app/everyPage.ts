import { tracker } from '@/common/tracking'
import { onEveryPage } from '@/router'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'
import { inBackground } from './inBackground'

export const fetchFloatIcons = (): void => inBackground('读取悬浮图标', usePageFloatIconStore().fetchIconConfig())

/** What every page does beside its own. */
export function followPages(): void {
  onEveryPage('show', ({ route, query }) => {
    tracker._onPageShow(route, query)
    if (route === 'pages/home/index') fetchFloatIcons()
  })
}
