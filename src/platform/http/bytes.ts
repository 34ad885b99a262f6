import { withTimeout } from '@/base/withTimeout'
import { fromBase64, toBase64 } from '../base64'
import { inShell } from '../shell'

const headers = { 'Content-Type': 'application/octet-stream' }

async function postOnPhone(url: string, data: string, timeout: number): Promise<string> {
  const { CapacitorHttp } = await import('@capacitor/core')
  const response = await CapacitorHttp.request({
    method: 'POST',
    url,
    headers,
    data,
    dataType: 'file',
    responseType: 'arraybuffer',
    connectTimeout: timeout,
    readTimeout: timeout,
  })
  if (response.status < 200 || response.status > 299 || typeof response.data !== 'string')
    throw new Error(`status ${response.status}`)
  // Android adds line breaks to long texts.
  return response.data.replace(/\s/g, '')
}

async function postInBrowser(url: string, data: string): Promise<string> {
  const response = await fetch(url, { method: 'POST', headers, body: fromBase64(data), credentials: 'omit' })
  if (!response.ok) throw new Error(`status ${response.status}`)
  return toBase64(await response.blob())
}

/**
 * Posts bytes to any http(s) URL and resolves with the bytes in the response. Both are Base64 texts. The request
 * contains nothing about the app or its user. A browser only reaches sites that allow it. Rejects for an HTTP error
 * status, and after `timeout` ms.
 */
export const postBytes = (url: string, bytes: string, timeout: number): Promise<string> =>
  withTimeout(inShell() ? postOnPhone(url, bytes, timeout) : postInBrowser(url, bytes), timeout)
