import { type App, defineAsyncComponent } from 'vue'
import CustomImage from './custom-image.vue'
import * as goodsBadges from './goodsBadges'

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
