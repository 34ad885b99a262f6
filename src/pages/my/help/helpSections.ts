import type { JumpAction } from '@/base/jumpAction'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'

/** An entry of a section. It shows its `name`, and a tap runs its jump. */
interface HelpItem extends JumpAction {
  icon?: string
}
/** A card of the help page, as operators have configured it. */
export interface HelpSection {
  id?: number | string
  /** "topGrid" shows one row of icons below a picture, "grid2" tiles in two columns, "cell" numbered lines. */
  layout?: string
  title?: string
  /** A grey text after the title. */
  text?: string
  /** Only for "topGrid": the picture on the corner of the card. */
  serviceImage?: string
  items?: HelpItem[] | null
}

/** Returns the sections from the gateway's response or from the stored copy of an earlier one. */
export function extractHelpSections(value: unknown): HelpSection[] {
  const { sections } = parseRemoteSetting<{ sections?: unknown }>(value, {}, { key: 'app.help.page.config' })
  return Array.isArray(sections) ? sections : []
}
