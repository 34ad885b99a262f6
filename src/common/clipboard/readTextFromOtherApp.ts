import { mobileProblem } from '@/base/mobileNumber'
import { isOwnText, readClipboard } from '@/platform/clipboard'

/**
 * The Luhn check, which bank card numbers and many other common numbers pass: it doubles every
 * second digit from the right.
 */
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

/**
 * Whether the text is only an SMS code, a mobile number, an ID number or a bank card number. The app never sends those
 * to the gateway on its own. Ids of goods can be as long as the last two, so the check digits are verified, too.
 */
export function isPrivateText(copied: string): boolean {
  const text = copied.normalize('NFKC').replace(/[\s-]/g, '').toUpperCase()
  if (/^\d{4,8}$/.test(text) || !mobileProblem(text.replace(/^\+?86/, ''))) return true
  if (idNumber.test(text)) return hasIdCheckDigit(text)
  return /^\d{16,19}$/.test(text) && hasCardCheckDigit(text)
}

/**
 * The text that the user copied in another app, for a page that fills it in automatically. Empty if there is none or it
 * is private. Rejects like `readClipboard`.
 */
export async function readTextFromOtherApp(): Promise<string> {
  const text = await readClipboard()
  const isUsable = text.trim() !== '' && !isOwnText(text) && !isPrivateText(text)
  return isUsable ? text : ''
}
