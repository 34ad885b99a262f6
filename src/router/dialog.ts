import { shallowReactive } from 'vue'

export interface Question {
  title?: string
  content: string
  contentColor?: string
  /** By default, a text with line breaks is aligned to the left, and any other text is centred. */
  contentAlign?: 'left' | 'center' | 'right'
  confirmText?: string
  cancelText?: string
  confirmColor?: string
  cancelColor?: string
  /** If false, there is only the button to confirm. */
  showCancel?: boolean
  /** If true, a tap beside the dialog cancels it, as the back press always does. */
  closeBeside?: boolean
  /** Called only for the cancel button. For actions that the back press must not trigger. */
  onCancel?: () => void
}
export interface AskedQuestion extends Question {
  id: number
  answer(confirmed: boolean): void
}

/** The open dialogs. Only the first one is visible. The others wait until it's answered. */
export const questions = shallowReactive<AskedQuestion[]>([])
let lastId = 0

/** Shows a dialog. Resolves with true if the user confirms it, and with false if they cancel it or press back. */
export const ask = (question: Question): Promise<boolean> =>
  new Promise((resolve) => {
    const id = ++lastId
    questions.push({
      ...question,
      id,
      answer(confirmed) {
        const at = questions.findIndex((asked) => asked.id === id)
        if (at >= 0) questions.splice(at, 1)
        resolve(confirmed)
      },
    })
  })

/** Shows a dialog that the user only has to read. */
export const explain = (content: string, more: Partial<Question> = {}): Promise<boolean> =>
  ask({ title: '提示', content, confirmText: '我知道了', showCancel: false, ...more })
