import { isOwnText, readClipboard } from '@/platform/clipboard'

/** Of a card's number, and of many others that people type: doubles every second digit from the right. */
function hasCardCheckDigit(digits: string): boolean {
  const sum = [...digits].reverse().reduce((total, digit, at) => {
    const value = Number(digit) * (at % 2 ? 2 : 1)
    return total + (value > 9 ? value - 9 : value)
  }, 0)
  return sum % 10 === 0
}

const idNumber = /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/
function hasIdCheckDigit(id: string): boolean {
  const sum = [...id.slice(0, 17)].reduce((total, digit, at) => total + Number(digit) * (2 ** (17 - at) % 11), 0)
  return '10X98765432'[sum % 11] === id[17]
}

/** A text that is nothing but an SMS code, an ID number or a card's number. The app never sends it by itself. Goods have ids as long. */
export function isPrivateText(copied: string): boolean {
  const text = copied.normalize('NFKC').replace(/[\s-]/g, '').toUpperCase()
  if (/^\d{4,8}$/.test(text)) return true
  return idNumber.test(text) ? hasIdCheckDigit(text) : /^\d{16,19}$/.test(text) && hasCardCheckDigit(text)
}

/** For a page that takes by itself what the user has copied in another app. The empty text where there is nothing for it; fails as `readClipboard`. */
export async function copiedElsewhere(): Promise<string> {
  const text = await readClipboard()
  return !text.trim() || isOwnText(text) || isPrivateText(text) ? '' : text
}
