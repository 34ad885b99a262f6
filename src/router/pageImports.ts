import type { Component } from 'vue'

/**
 * In a file of its own, because the first page doesn't need it. Folders named "component" contain parts of
 * pages, except for two pages.
 */
export const pageImports = {
  ...import.meta.glob<{ default: Component }>(['../pages/**/*.vue', '!../pages/**/component/**']),
  ...import.meta.glob<{ default: Component }>('../pages/my/cloud-billing/component/{device-buy,confirm-pay}.vue'),
}
