import type { JumpAction } from '@/base/jumpAction'
import { jumpByType } from '@/common/jumps/jumpByType'
import { type JumpFunction, parseJumpFunction, resolveJumpFunction } from '@/common/jumps/jumpFunction'
import { tracker } from '@/common/tracking'
import { whileLoading } from '@/common/whileLoading'
import { nav, toast } from '@/router'
import type { FloatIcon, FloatIconConfig } from './floatIcon'

function jumpFunctionOf(config: FloatIconConfig): JumpFunction | undefined {
  const functionId = config.functionId ?? config.function_id
  const functionType = config.functionType ?? config.function_type ?? ''
  const functionName = config.functionName ?? config.function_name ?? ''
  const whole = parseJumpFunction(config.jumpFunction ?? config.jump_function)
  return whole ?? (functionType === '' ? undefined : parseJumpFunction({ functionId, functionType, functionName }))
}

/** Goes where the operators let it lead. */
export async function onFloatIconClick({ id, name, config }: FloatIcon): Promise<void> {
  tracker.trackFloatIcon(id, 'click', { name })
  const jump = jumpFunctionOf(config)
  if (jump) {
    const target = await whileLoading(() => resolveJumpFunction(jump))
    return target ? jumpByType(target) : toast('暂无跳转目标')
  }
  const type = config.type ?? config.jumpType ?? ''
  if (type !== '') return jumpByType({ ...config, type, data: config.data ?? config.jumpData } as JumpAction)
  const path = config.jumpPath ?? config.linkUrl ?? config.route ?? config.jumpUrl
  if (path) await nav.open(path)
}
