import { type App, defineAsyncComponent } from 'vue'
import * as goodsBadges from './goods/goodsBadges'
import CustomImage from './picture/custom-image.vue'

const components = {
  CustomImage,
  ...goodsBadges,
  Loading: defineAsyncComponent(() => import('./loading.vue')),
}

type GoodsBadges = typeof goodsBadges
declare module 'vue' {
  interface GlobalComponents extends GoodsBadges {
    CustomImage: typeof CustomImage
    Loading: typeof components.Loading
  }
}

/** What every page uses in its template without an import. */
export function registerGlobalComponents(app: App): void {
  for (const [name, component] of Object.entries(components)) app.component(name, component)
}
