import { type App, defineAsyncComponent } from 'vue'
import { insist } from '@/base/insist'
import * as goodsBadges from './goods/goodsBadges'
import CustomImage from './picture/custom-image.vue'

const components = {
  CustomImage,
  ...goodsBadges,
  Loading: defineAsyncComponent(() => insist(() => import('./loading.vue'))),
}

type GoodsBadges = typeof goodsBadges
declare module 'vue' {
  interface GlobalComponents extends GoodsBadges {
    CustomImage: typeof CustomImage
    Loading: typeof components.Loading
  }
  /** What may be given to any component, since it goes on to the element that the component draws. All else must be known. */
  interface ComponentCustomProps {
    role?: string
    inert?: boolean
    onFocusout?: (event: FocusEvent) => void
    onPaste?: (event: ClipboardEvent) => void
  }
}

/** What every page uses in its template without an import. */
export function registerGlobalComponents(app: App): void {
  for (const [name, component] of Object.entries(components)) app.component(name, component)
}
