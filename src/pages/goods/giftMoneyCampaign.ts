import { get } from '@/common/service/client'
import type { GiftMoneyCampaign } from '@/store/modules/goods'

export const ljConfDetail = (query: { id: string; needTransferLink: boolean }) => get<GiftMoneyCampaign | null>('/api/ljConf/detail', query)
