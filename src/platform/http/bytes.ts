import { within } from '@/base/timeLimit'
import { fromBase64, toBase64 } from '../base64'
import { inShell } from '../shell'

const headers = { 'Content-Type': 'application/octet-stream' }

async function postOnPhone(url: string, data: string, timeout: number): Promise<string> {
  const { CapacitorHttp } = await import('@capacitor/core')
  const answer = await CapacitorHttp.request({
    method: 'POST',
    url,
    headers,
    data,
    dataType: 'file',
    responseType: 'arraybuffer',
    connectTimeout: timeout,
    readTimeout: timeout,
  })
  if (answer.status < 200 || answer.status > 299 || typeof answer.data !== 'string') throw new Error(`status ${answer.status}`)
  // Android breaks long ones into lines.
  return answer.data.replace(/\s/g, '')
}

async function postInBrowser(url: string, data: string): Promise<string> {
  const answer = await fetch(url, { method: 'POST', headers, body: fromBase64(data), credentials: 'omit' })
  if (!answer.ok) throw new Error(`status ${answer.status}`)
  return toBase64(await answer.blob())
}

/**
 * Posts bytes to whatever http(s) address, and answers the bytes that come back; both are written in Base64. Nothing goes along that
 * tells of the app or its user. A browser reaches only sites that allow it. Fails for a bad status, too, and after `timeout` ms.
 */
export const postBytes = (url: string, bytes: string, timeout: number): Promise<string> =>
  within(timeout, 'timeout', inShell() ? postOnPhone(url, bytes, timeout) : postInBrowser(url, bytes))
