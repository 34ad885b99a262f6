import { asSent } from '@/base/numbers'
import { type AllianceType, platformInfo } from '@/base/platforms'
import { timeText } from '@/base/times'
import type { ListTab } from '@/common/paging'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import { isOn } from '@/common/settings/remoteSetting'
import { giftMoneyTabs } from './campaignForm'
import type { PlatformShowConfig } from './campaigns'

interface PlatformTab extends ListTab {
  key: AllianceType
}

/**
 * Returns tabs for the platforms that the gateway offers, or for all that support gift money if it names
 * none. The platform `requested` is always included, because its campaigns hold the user's money even if no
 * new ones can be created.
 */
export function campaignTabs(config?: PlatformShowConfig, requested?: string): PlatformTab[] {
  const codes = Object.keys(platformInfo) as AllianceType[]
  const offered = codes.filter((code) => isOn(config?.[code]?.show))
  const shown = offered.length ? offered : giftMoneyTabs.map(({ allianceType }) => allianceType)
  return codes
    .filter((code) => shown.includes(code) || code === requested)
    .map((key) => ({ key, name: platformInfo[key]!.name }))
}

const campaignStatusTable: Readonly<Record<number, { name: string; color: string } | undefined>> = {
  0: { name: '待生效', color: '#FF8400' },
  1: { name: '已生效', color: '#FF3B79' },
  2: { name: '已停止', color: '#888888' },
}
export const campaignState = ({ status }: GiftMoneyCampaign) => campaignStatusTable[Number(status ?? -1)]

/** Whether the campaign hasn't been stopped. Only then can the user open and share it. */
export const canBeStopped = ({ status }: GiftMoneyCampaign): boolean => ['0', '1'].includes(String(status))

const moment = (time: unknown) => timeText(time, 'YYYY-MM-DD HH:mm:ss') || '--'
const span = (start: unknown, end: unknown) => (start || end ? [`${moment(start)}-`, moment(end)] : ['--'])

/**
 * The settings and results of a campaign, as names and values. The text of a value may only wrap between its `parts`.
 */
export function campaignFigures(campaign: GiftMoneyCampaign): { name: string; parts: string[] }[] {
  const { allianceType = '', useTimeKind, useStartTime, useEndTime, useValidDays } = campaign
  const hasLimits = !['JD', 'VIP'].includes(allianceType)
  return [
    { name: '单份礼金额', parts: [asSent(campaign.perAmount)] },
    { name: '礼金总数量', parts: [asSent(campaign.totalCount)] },
    { name: '实际领取个数', parts: [asSent(campaign.receiveCount)] },
    { name: '礼金核销金额', parts: [asSent(campaign.costAmount)] },
    ...(hasLimits
      ? [
          { name: '单用户领取上限', parts: [asSent(campaign.receivePerLimit)] },
          { name: '礼金使用门槛', parts: [asSent(campaign.useThreshold)] },
        ]
      : []),
    { name: '发放时间', parts: span(campaign.sendStartTime, campaign.sendEndTime) },
    {
      name: '使用时间',
      parts: Number(useTimeKind) === 2 ? span(useStartTime, useEndTime) : [`领取后${useValidDays ?? ''}天可用`],
    },
  ]
}
