import type { PagePath } from '@/router'

interface Cell {
  title: string
  /** In grey under the title. */
  label?: string
}

export interface TextCell extends Cell {
  /** At the right. */
  value?: string
  /** The page that a tap opens. */
  to?: PagePath
  /** What else a tap does. */
  tap?: () => unknown
}

export interface SwitchCell extends Cell {
  on: boolean
  /** Has the change saved, and then changes `on`. Until it ends, the switch stands still and takes no other tap. */
  turn: (on: boolean) => Promise<unknown>
}
