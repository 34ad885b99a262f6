import { prepareTaobao } from '@/common/taobaoSdk'
import { inBackground } from './inBackground'

/** The SDK takes a moment, and is needed when the first Taobao link opens. */
export const initTaobao = (): void => inBackground('淘宝 SDK 初始化', prepareTaobao())
