/**
 * Returns the factor by which the phone enlarges texts. Android applies its own font size setting to the
 * app, too: 1.3 is common.
 */
export function measureTextScale(): number {
  const probe = document.createElement('div')
  probe.style.cssText = 'position: absolute; visibility: hidden; font-size: 100px; line-height: 1'
  probe.textContent = '字'
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height / 100 || 1
}
