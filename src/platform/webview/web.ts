import { Unavailable } from '../unavailable'
import type { Webview, WebviewOptions } from '.'
import { frameSandbox } from './frame'

let closeShown = (): void => {}

const button = (text: string, act: () => void): HTMLElement => {
  const element = Object.assign(document.createElement('button'), { type: 'button', textContent: text, onclick: act })
  element.style.cssText = 'border: 0; padding: 0 12px; background: none; font: inherit'
  return element
}

export async function openWebview({ url, title = '', messages, onLoad, onClose }: WebviewOptions): Promise<Webview> {
  closeShown()
  const frame = Object.assign(document.createElement('iframe'), { src: url, title, onload: () => onLoad?.() })
  frame.setAttribute('sandbox', frameSandbox)
  frame.style.cssText = 'flex: 1; border: 0'

  const receive = ({ source, origin, data }: MessageEvent): void => {
    if (source && source === frame.contentWindow && origin === messages?.origin) messages.onMessage(data)
  }
  const view = document.createElement('section')
  const close = (): void => {
    if (!view.isConnected) return
    removeEventListener('message', receive)
    view.remove()
    onClose?.()
  }
  closeShown = close

  const bar = document.createElement('header')
  bar.style.cssText = 'display: flex; justify-content: space-between; height: 44px; line-height: 44px'
  bar.append(
    button('返回', close),
    title,
    button('刷新', () => frame.setAttribute('src', url)),
  )
  view.style.cssText =
    'position: fixed; top: 0; right: 0; bottom: 0; left: 0; z-index: 1500; display: flex; flex-direction: column; background: #ffffff'
  view.append(bar, frame)
  const parent = document.querySelector('#app') ?? document.body
  parent.append(view)
  addEventListener('message', receive)
  return {
    runScript: () => Promise.reject(new Unavailable("A script in another site's page")),
    close: async () => close(),
  }
}
