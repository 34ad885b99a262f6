import { badgeParts, platformTint } from './draw/platforms.mjs'
import { logoParts } from './draw/scenes.mjs'
import { at, disc, fade, GREEN, glyph, picture } from './draw/shapes.mjs'

const W = 840
const H = 409

/**
 * The top of an authorisation card: the app's logo and the platform's badge, joined by dots. It fades
 * into the white of the card.
 */
const card = (platform) =>
  picture(
    W,
    H,
    `<path d="M0 ${H}V40A40 40 0 0 1 40 0H${W - 40}A40 40 0 0 1 ${W} 40V${H}Z" fill="${fade(platformTint(platform), '#FFFFFF', 'down')}"/>`,
    '<path d="M290 196H550" stroke="#fff" stroke-width="10" stroke-dasharray="2 22" stroke-linecap="round"/>',
    at(150, 116, disc(160, '#fff')) + at(170, 136, logoParts(120)),
    at(530, 116, disc(160, '#fff')) + at(550, 136, badgeParts(platform, 120)),
    at(376, 152, disc(88, '#fff')) + at(386, 162, glyph('tabler:shield-check-filled', 68, GREEN)),
  )

export default {
  '/static/images/platform/auth_tb_bg.png': card('taobao'),
  '/static/images/platform/auth_pdd_bg.png': card('pinduoduo'),
  '/static/images/platform/auth_wph_bg.png': card('vipshop'),
  '/static/images/platform/auth_jd_bg.png': card('jd'),
}
