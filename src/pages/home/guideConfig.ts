import { toDecimal } from '@/base/numbers'
import { isOn, readRemoteSetting } from '@/common/settings/remoteSetting'

/** One step of the guide. Lengths are in px. A picture without a configured size keeps its natural size. */
export interface GuideStep {
  selector: string
  image: string
  imageWidth?: number
  imageHeight?: number
  /** Moves the message away from its default position. */
  imageOffsetX?: number
  imageOffsetY?: number
  /** How far the highlight extends beyond the element. */
  paddingTop?: number
  paddingBottom?: number
  paddingLeft?: number
  paddingRight?: number
  radius?: number
  guideMessage: string
  btnImage: string
}

export interface GuideConfig {
  enable: boolean
  /** Shows the guide only once: after it was finished or skipped, the storage key `onceKey` holds "1". */
  once: boolean
  onceKey: string
  allowSkip: boolean
  skipText: string
  /** The picture of the "next" button for steps that have none of their own. */
  btnImage: string
  steps: GuideStep[]
}

const textOf = (value: unknown): string => String(value ?? '').trim()
const lengthOf = (value: unknown): number | undefined => toDecimal(value)?.toNumber()

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Maps the names of anchors to selectors. Operators write them as a list of `{ key, selector }` or as a record. */
function anchorsOf(anchors: unknown): Map<string, string> {
  const pairs: [key: unknown, selector: unknown][] = Array.isArray(anchors)
    ? anchors.map((anchor) => [Object(anchor).key, Object(anchor).selector])
    : Object.entries(Object(anchors))
  return new Map(pairs.map(([key, selector]) => [textOf(key), textOf(selector)]))
}

function parseStep(value: unknown, anchors: ReadonlyMap<string, string>): GuideStep {
  const step = Object(value)
  return {
    selector: textOf(step.selector) || (anchors.get(textOf(step.anchor)) ?? ''),
    image: textOf(step.image),
    imageWidth: lengthOf(step.imageWidth),
    imageHeight: lengthOf(step.imageHeight),
    imageOffsetX: lengthOf(step.imageOffsetX),
    imageOffsetY: lengthOf(step.imageOffsetY),
    paddingTop: lengthOf(step.paddingTop),
    paddingBottom: lengthOf(step.paddingBottom),
    paddingLeft: lengthOf(step.paddingLeft),
    paddingRight: lengthOf(step.paddingRight),
    radius: lengthOf(step.radius),
    guideMessage: textOf(step.guideMessage),
    btnImage: textOf(step.btnImage),
  }
}

/** Parses the operators' setting, given as an object or as its JSON text. */
export function parseGuideConfig(value: unknown): GuideConfig {
  const fields = Object(typeof value === 'string' ? parseJson(value) : value)
  const anchors = anchorsOf(fields.anchors)
  const entries: unknown[] = Array.isArray(fields.steps) ? fields.steps : []
  const steps = entries.map((entry) => parseStep(entry, anchors)).filter(({ selector }) => selector)
  const onceKey = textOf(fields.onceKey)
  return {
    enable: isOn(fields.enable) && steps.length > 0,
    once: onceKey !== '' && (textOf(fields.once) === '' || isOn(fields.once)),
    onceKey,
    allowSkip: isOn(fields.allowSkip),
    skipText: textOf(fields.skipText),
    btnImage: textOf(fields.btnImage),
    steps,
  }
}

/** Never rejects. If the setting is missing or invalid, the guide is disabled. */
export const loadHomeGuideConfig = async (): Promise<GuideConfig> =>
  parseGuideConfig(await readRemoteSetting<unknown>('app.home.guide.config', null, { hasStatus: true }))
