import { CapacitorHttp } from '@capacitor/core'
import type { HttpAnswer, HttpRequest } from '.'

export const ask = async ({ body: data, ...request }: Omit<HttpRequest, 'timeout'>): Promise<HttpAnswer> => {
  const answer = await CapacitorHttp.request({ ...request, data, disableRedirects: true })
  return { status: answer.status, body: answer.data }
}
