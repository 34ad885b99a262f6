import { CapacitorHttp } from '@capacitor/core'
import type { HttpRequest, HttpResponse } from '.'

export const sendOnPhone = async ({ body: data, timeout, ...request }: HttpRequest): Promise<HttpResponse> => {
  // Without these limits the system keeps trying for minutes. It could then send a request that the user
  // has been told had failed.
  const limits = { connectTimeout: timeout, readTimeout: timeout }
  const response = await CapacitorHttp.request({ ...request, ...limits, data, disableRedirects: true })
  return { status: response.status, body: response.data }
}
