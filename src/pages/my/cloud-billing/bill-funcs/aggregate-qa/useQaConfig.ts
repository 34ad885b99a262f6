import { ref, shallowRef, watch } from 'vue'
import { dictLabel, loadDict } from '@/common/settings/dictionary'
import { onShow } from '@/router'
import { useDeviceSettings } from '../../deviceSettings'
import { answerGroupOf, normalizeQaConfig, type QaConfig, typeName } from './qaConfig'
import { getQaBindId, qaConfigGet, qaMonitorRoomList } from './qaRequests'

/**
 * The settings for questions of the current device. `config` is what the page shows: its texts and message types are
 * only saved with the button "保存", everything else immediately.
 */
export function useQaConfig() {
  /** The message types that can be monitored. */
  const types = shallowRef<{ label: string; value: string }[]>([])
  async function read(): Promise<QaConfig> {
    const [bindId, options] = await Promise.all([getQaBindId(), loadDict('MonitorTypeOptions').catch(() => [])])
    types.value = options.flatMap((item) =>
      item.itemValue ? { label: dictLabel(item), value: typeName(String(item.itemValue)) } : [],
    )
    const loaded = normalizeQaConfig((await qaConfigGet({ bindId })).data)
    if (loaded.configId !== null)
      loaded.monitorGroups = (await qaMonitorRoomList({ configId: loaded.configId })).data ?? []
    if (!loaded.monitorMsgTypes.length) loaded.monitorMsgTypes = types.value.map(({ value }) => value)
    return loaded
  }
  const stored = useDeviceSettings(read, { isForm: true })
  const config = ref<QaConfig>()
  /** Whether keywords may be stored. If so, an empty text has to be sent to remove them. */
  const hadKeywords = ref(false)
  watch(
    () => stored.data,
    (loaded) => {
      config.value = loaded
      hadKeywords.value = Boolean(loaded?.monitorKeyword)
    },
  )

  /**
   * Loads the answer group again, because the user activates it in WeChat. Before that there are no stored settings.
   * Keeps the user's input on the page, and resolves with the stored settings.
   */
  async function renewAnswerGroup() {
    // `config` may be replaced by the settings of another device before the response arrives.
    const current = config.value
    if (!current) return
    const isNew = current.configId === null
    try {
      const { data } = await qaConfigGet({ bindId: await getQaBindId() })
      Object.assign(current, { configId: data?.id ?? null, qaGroup: answerGroupOf(data) })
      if (isNew && current.configId !== null) await reloadGroups()
      return data
    } catch {
      // The request client has already shown the error.
    }
  }
  onShow(() => void renewAnswerGroup())

  async function reloadGroups() {
    const current = config.value
    if (!current) return
    if (current.configId === null) return renewAnswerGroup()
    const { data } = await qaMonitorRoomList({ configId: current.configId }).catch(() => ({ data: null }))
    if (data) current.monitorGroups = data
  }

  return { types, stored, config, hadKeywords, renewAnswerGroup, reloadGroups }
}
