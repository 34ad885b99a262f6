import type { PagePath } from '@/router'

interface Cell {
  title: string
  /** Shown in grey below the title. */
  label?: string
}

export interface TextCell extends Cell {
  /** Shown at the right. */
  value?: string
  /** The page that a tap opens. */
  to?: PagePath
  /** Called when the cell is tapped. */
  tap?: () => unknown
}

export interface SwitchCell extends Cell {
  on: boolean
  /** Saves the change, then updates `on`. Until the promise settles, the switch doesn't move and ignores taps. */
  turn: (on: boolean) => Promise<unknown>
}
