import { retry } from '@/base/retry'

/** Browsers request a font only once. To try again after a failure, its `@font-face` rule has to be inserted again. */
function renewFont(): void {
  for (const sheet of document.styleSheets) {
    for (const [place, rule] of [...sheet.cssRules].entries()) {
      if (!(rule instanceof CSSFontFaceRule)) continue
      sheet.deleteRule(place)
      sheet.insertRule(rule.cssText, place)
    }
  }
}

/**
 * Loads the font of the UI kit's icons, which the first page has already requested. Until it has loaded, `theme.css`
 * hides the icons, because browsers would show boxes instead.
 */
export async function loadIcons(): Promise<void> {
  const { classList } = document.documentElement
  classList.toggle('without-icons', !document.fonts.check('1em vant-icon'))
  await retry(async () => {
    try {
      await document.fonts.load('1em vant-icon')
    } catch (error) {
      renewFont()
      throw error
    }
  })
  classList.remove('without-icons')
}
