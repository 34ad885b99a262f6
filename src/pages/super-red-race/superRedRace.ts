import { channelsOf } from '@/base/colors'
import { moneyRounded, toDecimal } from '@/base/numbers'
import { type CampaignRankItem, type SuperRedRaceDetail, superRedRaceApiBase } from '@/common/service/campaigns'
import { query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import type { CampaignPhase } from '@/components/campaign/campaignRules'

export type SuperRedRaceRankItem = CampaignRankItem & Pick<SuperRedRaceDetail, 'giveNum'>

export const getSuperRedRaceRanking = (body: ListRequest) =>
  query<ListReply<SuperRedRaceRankItem>>(`${superRedRaceApiBase}/getRankPage`, body)

const placeOf = ({ rankNo, displayRank }: SuperRedRaceDetail) => rankNo || displayRank

export function headlineOf(race: SuperRedRaceDetail, phase: CampaignPhase): string {
  if (phase !== 'during') return phase === 'before' ? '活动未开始' : '活动已结束'
  return placeOf(race) ? `第 ${placeOf(race)} 名` : '未入榜'
}

/** For each `rankStatus` of a user who isn't in the ranking. */
const gapTexts: Readonly<Record<number, string | undefined>> = {
  2: '尚未达到上榜门槛，距离入榜还差',
  3: '您暂未上榜，距离入榜还差',
}

/** Says how far the user is from the next place. Empty if the race isn't running, or if that isn't known. */
export function progressOf(race: SuperRedRaceDetail, phase: CampaignPhase): string {
  if (Number(race.status) !== 1 || phase !== 'during') return ''
  const gap = Number(race.gapToPrevRank) > 0 ? `${race.gapToPrevRank}个红包` : ''
  const status = Number(race.rankStatus)
  if (status === 1 && placeOf(race)) {
    const distance = gap ? `（距离上一名差${gap}）` : ''
    return `您当前排名第${placeOf(race)}名，已发放${race.giveNum || 0}个红包${distance}`
  }
  const prefix = gapTexts[status]
  return prefix && gap ? prefix + gap : ''
}

/** Formats 0.1234 as "12.34%". */
export function rateText(rate: unknown): string {
  const number = toDecimal(rate)
  return number ? `${moneyRounded(number.times(100))}%` : '-'
}

/** Returns a gradient that lets the picture's lower edge fade into the page's colour. */
export function fadeOf({ themeColor }: SuperRedRaceDetail): string {
  const solid = themeColor || '#de2428'
  const [red, green, blue] = channelsOf(solid.trim()) ?? [222, 36, 40]
  return `linear-gradient(rgba(${red},${green},${blue},0), ${solid})`
}
