/** How much larger than written the phone shows all texts: Android's own setting reaches into the app, 1.3 is common. */
export function measureTextScale(): number {
  const probe = document.createElement('div')
  probe.style.cssText = 'position: absolute; visibility: hidden; font-size: 100px; line-height: 1'
  probe.textContent = '字'
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height / 100 || 1
}
