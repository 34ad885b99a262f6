import { insist } from '@/base/insist'

/** Browsers ask for a font once: after a failure, only a new rule has them ask again. */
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
 * The font of the UI kit's icons. The first page has asked for it; where it hasn't come yet, theme.css hides the boxes that would stand for
 * them.
 */
export async function loadIcons(): Promise<void> {
  const { classList } = document.documentElement
  classList.toggle('without-icons', !document.fonts.check('1em vant-icon'))
  await insist(async () => {
    try {
      await document.fonts.load('1em vant-icon')
    } catch (error) {
      renewFont()
      throw error
    }
  })
  classList.remove('without-icons')
}
