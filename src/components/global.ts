import { type App, defineAsyncComponent, defineComponent } from 'vue'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'
import * as goodsBadges from './goods/goodsBadges'
import CustomImage from './picture/custom-image.vue'

/** Draws nothing: where it stands, the store of the floating icons exists. */
const PageFloatIcon = defineComponent(() => {
  usePageFloatIconStore()
  return () => null
})

const components = {
  CustomImage,
  ...goodsBadges,
  Loading: defineAsyncComponent(() => import('./loading.vue')),
  PageFloatIcon,
}

type GoodsBadges = typeof goodsBadges
declare module 'vue' {
  interface GlobalComponents extends GoodsBadges {
    CustomImage: typeof CustomImage
    Loading: typeof components.Loading
    PageFloatIcon: typeof PageFloatIcon
  }
}

/** What every page uses in its template without an import. */
export function registerGlobalComponents(app: App): void {
  for (const [name, component] of Object.entries(components)) app.component(name, component)
}
