import type { QaConfigUpdate, QaMonitorRoom, QaServerConfig } from './qaRequests'
import { qaTexts } from './qaTexts'

type Id = number | string

/** The settings for questions: the device forwards them from the monitored groups to an answer group. */
export interface QaConfig {
  /** Null until the user has activated the answer group in WeChat. */
  configId: Id | null
  enabled: 0 | 1
  monitorGroups: QaMonitorRoom[]
  qaGroup: { id: string; roomName: string; roomAvatar: string } | null
  robotRemark: string
  monitorKeyword: string
  /** TEXT, IMAGE, VIDEO, OTHER. */
  monitorMsgTypes: string[]
  /** 0: only messages that mention the robot, 1: all messages. */
  monitorScope: 0 | 1
  replyAtQuestionerEnabled: 0 | 1
}

const typeNames: Readonly<Record<string, string>> = { 1: 'TEXT', 2: 'IMAGE', 3: 'VIDEO', 4: 'OTHER' }
export const typeName = (type: string): string => typeNames[type] ?? type
const zeroOrOne = (value: unknown): 0 | 1 => (Number(value) === 1 ? 1 : 0)

export const answerGroupOf = (config?: QaServerConfig | null): QaConfig['qaGroup'] =>
  config?.answerRoomId
    ? {
        id: config.answerRoomId,
        roomName: config.answerRoomName ?? '',
        roomAvatar: config.answerRoomAvatar || config.roomAvatar || '',
      }
    : null

/**
 * Converts the stored settings for the page. `monitorGroups` stays empty, because the groups
 * have a request of their own.
 */
export function normalizeQaConfig(config?: QaServerConfig | null): QaConfig {
  const types = (config?.monitorMsgTypes ?? '').split(',').map((type) => type.trim())
  return {
    configId: config?.id ?? null,
    enabled: zeroOrOne(config?.enabled),
    monitorGroups: [],
    qaGroup: answerGroupOf(config),
    robotRemark: config?.robotRemark ?? '',
    monitorKeyword: config?.monitorKeyword ?? '',
    monitorMsgTypes: types.filter(Boolean).map(typeName),
    monitorScope: zeroOrOne(config?.monitorScope),
    replyAtQuestionerEnabled: zeroOrOne(config?.replyAtQuestionerEnabled),
  }
}

const pieces = (text: string): string[] => text.split(/[,，]/).map((word) => word.trim())
const splitKeywords = (text?: string | null): string[] => pieces(text ?? '').filter(Boolean)

/**
 * The toast if the settings can't be saved, otherwise undefined. They may be incomplete while monitoring is disabled.
 */
export function qaProblem(config: QaConfig): string | undefined {
  const keywords = config.monitorKeyword
  if (keywords.trim() && (pieces(keywords).includes('') || /[、;；|｜]/.test(keywords)))
    return '监控关键字请用中英文逗号分隔'
  if (!config.enabled) return undefined
  if (!config.monitorGroups.length) return `请添加${qaTexts.monitorGroupsTitle}`
  if (!config.qaGroup) return `请添加${qaTexts.qaGroupTitle}`
  if (!config.robotRemark.trim()) return `请填写${qaTexts.robotRemarkTitle}`
  if (!config.monitorMsgTypes.length) return `请选择${qaTexts.monitorMsgTypesTitle}`
}

export const savedFields = (config: QaConfig, hadKeywords: boolean): QaConfigUpdate => {
  const keywords = splitKeywords(config.monitorKeyword)
  // An empty text removes the stored keywords.
  const sendsKeywords = keywords.length > 0 || hadKeywords
  return {
    configId: config.configId,
    enabled: config.enabled,
    robotRemark: config.robotRemark.trim(),
    monitorMsgTypes: config.monitorMsgTypes.map(typeName).join(','),
    monitorScope: config.monitorScope,
    replyAtQuestionerEnabled: config.replyAtQuestionerEnabled,
    ...(sendsKeywords && { monitorKeyword: keywords.join(',') }),
  }
}
