import { CapacitorHttp } from '@capacitor/core'
import type { HttpAnswer, HttpRequest } from '.'

export const ask = async ({ body: data, timeout, ...request }: HttpRequest): Promise<HttpAnswer> => {
  // Without its limits the system goes on trying for minutes, and sends what the user has been told had failed.
  const limits = { connectTimeout: timeout, readTimeout: timeout }
  const answer = await CapacitorHttp.request({ ...request, ...limits, data, disableRedirects: true })
  return { status: answer.status, body: answer.data }
}
