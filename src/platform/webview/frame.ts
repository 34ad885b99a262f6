/** What a web page in a frame may do. It can't take the app's place. */
export const frameSandbox =
  'allow-scripts allow-same-origin allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-downloads'
