import type { Component } from 'vue'

/** A file of its own, since the first page doesn't need it. The folders "component" hold parts of pages, but for two pages. */
export const pageImports = {
  ...import.meta.glob<{ default: Component }>(['../pages/**/*.vue', '!../pages/**/component/**']),
  ...import.meta.glob<{ default: Component }>('../pages/my/cloud-billing/component/{device-buy,confirm-pay}.vue'),
}
