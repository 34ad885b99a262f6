import { type App, defineAsyncComponent } from 'vue'
import { retry } from '@/base/retry'
import * as goodsBadges from './goods/goodsBadges'
import CustomImage from './picture/custom-image.vue'

const components = {
  CustomImage,
  ...goodsBadges,
  Loading: defineAsyncComponent(() => retry(() => import('./loading.vue'))),
}

type GoodsBadges = typeof goodsBadges
declare module 'vue' {
  interface GlobalComponents extends GoodsBadges {
    CustomImage: typeof CustomImage
    Loading: typeof components.Loading
  }
  /**
   * Attributes that every component accepts, because Vue passes them on to its root element. All others
   * must be declared as props.
   */
  interface ComponentCustomProps {
    role?: string
    inert?: boolean
    onFocusout?: (event: FocusEvent) => void
    onPaste?: (event: ClipboardEvent) => void
  }
}

/** Registers the components that templates use without an import. */
export function registerGlobalComponents(app: App): void {
  for (const [name, component] of Object.entries(components)) app.component(name, component)
}
