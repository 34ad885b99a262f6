import { isOn, readRemoteSetting } from '@/common/settings/remoteSetting'
import { whileLoading } from '@/common/taps/whileLoading'
import { ask } from '@/router'

interface Prompt {
  show?: unknown
  title?: string
  content?: string
  confirmText?: string
  cancelText?: string
}

/**
 * Asks whether a WeChat mini program may open. Only asks if operators have enabled that, and
 * resolves with true otherwise.
 */
export async function confirmMiniProgram(): Promise<boolean> {
  const prompt = await whileLoading(() => readRemoteSetting<Prompt>('app.Jump.mini.program.prompt', {}))
  if (!isOn(prompt.show)) return true
  const { title, content = '', confirmText, cancelText } = prompt
  return ask({ title, content, confirmText: confirmText || undefined, cancelText: cancelText || undefined })
}
