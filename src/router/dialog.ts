import { shallowReactive } from 'vue'

export interface Question {
  title?: string
  content: string
  contentColor?: string
  /** Without one, several lines begin at the left. */
  contentAlign?: 'left' | 'center' | 'right'
  confirmText?: string
  cancelText?: string
  confirmColor?: string
  cancelColor?: string
  /** false: a single button. */
  showCancel?: boolean
  /** A tap beside the question answers false, as the back press does. */
  closeBeside?: boolean
  /** What the other button does, where the back press mustn't do the same. */
  onCancel?: () => void
}
export interface AskedQuestion extends Question {
  id: number
  answer(confirmed: boolean): void
}

/** The first one shows, the others wait for its answer. */
export const questions = shallowReactive<AskedQuestion[]>([])
let lastId = 0

/** Answers true for the confirming button, false for the other one and for the back press. */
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

/** Tells the user what he only has to read. */
export const explain = (content: string, more: Partial<Question> = {}): Promise<boolean> =>
  ask({ title: '提示', content, confirmText: '我知道了', showCancel: false, ...more })
