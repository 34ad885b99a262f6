import type { JumpAction } from '@/base/jumpAction'
import { jumpByType } from '@/common/jumps/jumpByType'
import { type JumpFunction, parseJumpFunction, resolveJumpFunction } from '@/common/jumps/jumpFunction'
import { openLink } from '@/common/jumps/openLink'
import { whileLoading } from '@/common/taps/whileLoading'
import { tracker } from '@/common/tracking'
import { toast } from '@/router'
import { type FloatIcon, type FloatIconConfig, firstFilled } from './floatIcon'

function jumpFunctionOf(config: FloatIconConfig): JumpFunction | undefined {
  const whole = parseJumpFunction(firstFilled(config.jumpFunction, config.jump_function))
  if (whole) return whole
  const functionType = firstFilled(config.functionType, config.function_type)
  if (functionType === undefined) return undefined
  const functionId = firstFilled(config.functionId, config.function_id)
  const functionName = firstFilled(config.functionName, config.function_name) ?? ''
  return parseJumpFunction({ functionId, functionType, functionName })
}

/** Opens what operators configured for the icon. */
export async function onFloatIconClick({ id, name, config }: FloatIcon): Promise<void> {
  tracker.trackFloatIcon(id, 'click', { name })
  const jump = jumpFunctionOf(config)
  if (jump) {
    const target = await whileLoading(() => resolveJumpFunction(jump))
    return target ? jumpByType(target) : toast('暂无跳转目标')
  }
  const type = firstFilled(config.type, config.jumpType)
  if (type !== undefined) return jumpByType({ ...config, type, data: config.data ?? config.jumpData } as JumpAction)
  const path = firstFilled(config.jumpPath, config.linkUrl, config.route, config.jumpUrl)
  if (path) await openLink(path)
}
