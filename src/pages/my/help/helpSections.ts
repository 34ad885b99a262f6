import type { JumpAction } from '@/base/jumpAction'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'

/** Its name stands on it. */
interface HelpItem extends JumpAction {
  icon?: string
}
/** A card, as operators set it up. */
export interface HelpSection {
  id?: number | string
  /** "topGrid": one row of icons under a picture; "grid2": tiles two in a row; "cell": numbered lines. */
  layout?: string
  title?: string
  /** In grey behind the title. */
  text?: string
  /** Of a "topGrid": the picture over its corner. */
  serviceImage?: string
  items?: HelpItem[] | null
}

/** The sections in what the gateway has answered, or in what was stored of it. */
export function extractHelpSections(value: unknown): HelpSection[] {
  const { sections } = parseRemoteSetting<{ sections?: unknown }>(value, {}, { key: 'app.help.page.config' })
  return Array.isArray(sections) ? sections : []
}
