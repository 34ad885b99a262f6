import type { JumpAction } from '@/base/jumpAction'
import { query } from '@/common/service/client'

/** A jump that operators have chosen from a list. Its target must be requested when the user taps it. */
export interface JumpFunction {
  functionType: number | string
  functionId: number | string
  functionName?: string
}

export function parseJumpFunction(value: unknown): JumpFunction | undefined {
  try {
    const record = Object(typeof value === 'string' ? JSON.parse(value) : value) as Partial<JumpFunction>
    return record.functionId ? (record as JumpFunction) : undefined
  } catch {
    return undefined
  }
}

/**
 * For each `functionType`, the request that returns the target, and the target's field that the jump needs as `params`.
 */
const targets: Readonly<Record<string, [path: string, idField?: 'id' | 'pageId']>> = {
  0: ['/api/mktPukBanner/batchQueryNativeFunctionData'],
  1: ['/api/mktPukBanner/batchQueryOfficialActivityData', 'id'],
  2: ['/api/mktPukBanner/batchQueryCustomPageData', 'pageId'],
  3: ['/api/mktPukBanner/batchQueryMarketingActivityData'],
  4: ['/api/mktPukBanner/batchQueryExternalLinkData'],
  5: ['/api/mktPukBanner/batchQueryGoodsCategoryData', 'id'],
}

/** Resolves with undefined if the target no longer exists. */
export async function resolveJumpFunction(jump: JumpFunction | undefined): Promise<JumpAction | undefined> {
  const { functionType, functionId, functionName } = jump ?? {}
  const [path, idField] = targets[String(functionType)] ?? []
  if (!path || !functionId) return undefined
  const [marketingType, activityId] = String(functionId).split('-')
  const campaign = { marketingType: Number(marketingType), activityId: activityId ? Number(activityId) : undefined }
  const body = String(functionType) === '3' ? { items: [campaign] } : { ids: [Number(functionId)] }
  const target = (await query<(JumpAction & { id?: number; pageId?: number })[] | null>(path, body)).data?.[0]
  if (!target) return undefined
  return { ...target, type: functionType, name: functionName, ...(idField && { params: target[idField] }) }
}
