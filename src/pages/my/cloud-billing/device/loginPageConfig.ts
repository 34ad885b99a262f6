import { isRecord } from '@/base/isRecord'
import type { JumpAction } from '@/base/jumpAction'
import { cachedSetting } from '@/common/settings/remoteSetting'

type Fields = Record<string, unknown>
const recordsOf = (value: unknown): Fields[] => (Array.isArray(value) ? value.filter(isRecord) : [])
const textOf = (value: unknown): string => String(value ?? '')

const normalizeStringList = (value: unknown): string[] =>
  Array.isArray(value) ? value.map((entry) => textOf(entry).trim()).filter(Boolean) : []

export interface ConfirmDialog {
  title?: string
  content?: string
  contentTextAlign?: 'left' | 'center' | 'right'
  type: string
}

function normalizeDialogs(value: unknown): Partial<Record<string, ConfirmDialog>> {
  const entries = Object.entries(isRecord(value) ? value : {}).filter(([, dialog]) => isRecord(dialog))
  return Object.fromEntries(entries.map(([type, dialog]) => [type, { ...(dialog as Fields), type }]))
}

interface Tip {
  index: string
  content: string
  /** A highlighted text after `content`. Only the tip with the `index` "1" shows it. */
  content1: string
}

/** The operators' texts and pictures for the login on the home page of cloud billing. */
export interface LoginPageConfig {
  tips: { show?: unknown; title?: string; list?: Tip[] }
  tutorialModal: { images?: string[] }
  wxLoginTips: string[]
  dialogs: Partial<Record<string, ConfirmDialog>>
  tutorial?: { show?: unknown; image?: string; linkEnabled?: unknown; navPagePath?: JumpAction; linkUrl?: string }
  tutorialEntry?: { show?: unknown; action?: string; navPagePath?: JumpAction; prefixText?: string; linkText?: string }
}

export function normalizeLoginPage(config: Fields): LoginPageConfig {
  const { tips, tutorialModal } = config
  const lines = recordsOf(Object(tips).list).filter(({ content }) => textOf(content).trim())
  return {
    ...config,
    tips: isRecord(tips)
      ? {
          ...tips,
          list: lines.map(({ index, content, content1 }, position) => ({
            index: textOf(index ?? position + 1),
            content: textOf(content),
            content1: textOf(content1),
          })),
        }
      : {},
    tutorialModal: isRecord(tutorialModal)
      ? { ...tutorialModal, images: normalizeStringList(tutorialModal.images) }
      : {},
    wxLoginTips: normalizeStringList(config.wxLoginTips),
    dialogs: normalizeDialogs(config.dialogs),
  }
}

const tutorialBlockTypes = ['bigTitle', 'smallTitle', 'content', 'richText'] as const

export interface TutorialConfig {
  title?: string
  author?: string
  date?: string
  list: { type: (typeof tutorialBlockTypes)[number]; content: string }[]
}

export function normalizeTutorial(config: Fields): TutorialConfig {
  const blocks = recordsOf(config.list).map(({ type, content }) => ({
    type: textOf(type).trim() as (typeof tutorialBlockTypes)[number],
    content: textOf(content),
  }))
  return { ...config, list: blocks.filter(({ type, content }) => tutorialBlockTypes.includes(type) && content.trim()) }
}

/** Like `loadTutorialConfig`, this never rejects. Without a stored setting, the result has no texts. */
export const loadLoginPageConfig = async (): Promise<LoginPageConfig> =>
  normalizeLoginPage(await cachedSetting<Fields>('cloud:billing:login:configuration', {}))
export const loadTutorialConfig = async (): Promise<TutorialConfig> =>
  normalizeTutorial(await cachedSetting<Fields>('cloud:order:login:tutorial:config', {}))
