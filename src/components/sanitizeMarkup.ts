import createPurifier from 'dompurify'

const tags =
  'a article b blockquote br center code del div em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img ins li ol p pre s section small span strike strong sub sup table tbody td tfoot th thead tr u ul'
// `class` and `id` aren't allowed, because the app's own styles would apply to elements with the same ones.
const attributes =
  'align alt border cellpadding cellspacing color colspan height href rowspan size src start style title valign width'
const styleProperties = new Set(
  `color background-color opacity
  font-size font-weight font-style font-family line-height letter-spacing
  text-align text-indent text-decoration text-decoration-line text-decoration-color text-decoration-style
  vertical-align white-space word-break overflow-wrap list-style-type
  display width height
  ${['top', 'right', 'bottom', 'left'].map((side) => `margin-${side} padding-${side} border-${side}-width border-${side}-style border-${side}-color`).join(' ')}
  border-top-left-radius border-top-right-radius border-bottom-left-radius border-bottom-right-radius
  border-collapse border-spacing`.split(/\s+/),
)

/** Returns the full http(s) address, or undefined if it isn't one. */
function webAddress(text: string | null): string | undefined {
  const address = text?.trim().replace(/^\/\//, 'https://') ?? ''
  return /^https?:\/\/[^\s/?#]/i.test(address) ? address : undefined
}

const purifier = createPurifier(window)
purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement) {
    for (const property of Array.from(element.style))
      if (!styleProperties.has(property)) element.style.removeProperty(property)
    // A picture that is shrunk to fit the screen keeps its aspect ratio.
    if (element.tagName === 'IMG') element.style.removeProperty('height')
  }
  const attribute = element.tagName === 'IMG' ? 'src' : 'href'
  const address = webAddress(element.getAttribute(attribute))
  if (address) element.setAttribute(attribute, address)
  else if (element.tagName === 'IMG') element.remove()
  else element.removeAttribute('href')
  if (element.tagName === 'IMG') element.setAttribute('loading', 'lazy')
})

/** Removes everything from untrusted markup that isn't needed to show text and pictures. */
export function sanitizeMarkup(markup: string): string {
  // In browsers that it doesn't support, the purifier returns the markup unchanged.
  if (!purifier.isSupported) return ''
  return purifier.sanitize(markup, {
    ALLOWED_TAGS: tags.split(' '),
    ALLOWED_ATTR: attributes.split(' '),
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
}
