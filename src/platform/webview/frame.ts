/**
 * The `sandbox` attribute for frames with web pages: what such a page may do. It can't replace
 * the app with another page.
 */
export const frameSandbox =
  'allow-scripts allow-same-origin allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-downloads'
