import { settings } from '@/base/settings'
import { goodsList } from '@/common/service/goodsLists'
import { hideToast } from '@/router'
import type { ChannelList } from '../channel/channels'
import ListSphd from './component/list-sphd.vue'

/** A page of selected goods that a platform's menu opens by its `type`. */
export interface Menu extends ChannelList {
  title: string
}
type Menus<Row> = Readonly<Record<number, Row | undefined>>

/** Returns the row for a page's `type`, or the one for `defaultType` if there is none. */
function rowOf<Row>(menus: Menus<Row>, type: string | undefined, defaultType: number): [type: number, row: Row] {
  const known = Number(type)
  return menus[known] ? [known, menus[known]] : [defaultType, menus[defaultType]!]
}

const pddMenus: Menus<[title: string, searchType: number]> = {
  1: ['1.9包邮', 5],
  2: ['今日爆款', 1],
  3: ['断码清仓', 5],
  5: ['发现好货', 31],
  6: ['限时秒杀', 4],
}
const queryPddMenuGoods = goodsList('/api/roz/pdd/queryMenuGoodsList')

export function pddMenu(wanted: string | undefined): Menu {
  const [type, [title, searchType]] = rowOf(pddMenus, wanted, 1)
  return {
    title,
    banner: `${settings.staticHost}/app/images/platform/pdd/banner_${type}.png`,
    load: (body) =>
      queryPddMenuGoods(body).catch((error) => {
        // The list itself shows that it failed, so a toast isn't needed.
        hideToast()
        throw error
      }),
    byRequestId: true,
    filters: { searchType },
    rows: ListSphd,
  }
}

const jdMenus: Menus<[title: string, summary: string, bgColor: string]> = {
  0: ['好券商品', '爆款好货等你来购', '#fe1932'],
  1: ['超级大卖场', '更多好货在这里', '#fe443f'],
  2: ['9.9专区', '9.9专区全场包邮', '#fe4c13'],
  3: ['热销爆品', '爆款好货等你来购', '#fe3344'],
  4: ['今日必推', '爆款好货等你来购', '#ff8a7f'],
  5: ['王牌好货', '爆款好货等你来购', '#fe1932'],
  6: ['秒杀商品', '好货限时秒杀', '#ff1931'],
  7: ['拼购商品', '爆款好货等你来购', '#f61b3b'],
  8: ['数码家电', '爆款好货等你来购', '#abd6f7'],
  9: ['京东超市', '省时·省力·省钱', '#cbf7c6'],
}

export function jdMenu(wanted: string | undefined): Menu {
  const [type, [title, summary, bgColor]] = rowOf(jdMenus, wanted, 0)
  const banner = `${settings.staticHost}/app/images/platform/jd/banner_${type + 1}.png`
  return {
    title,
    banner,
    load: goodsList('/api/roz/jd/queryMenuGoodsList'),
    filters: { searchType: type },
    rows: ListSphd,
    share: {
      preset: {
        title: `✅${title}`,
        summary,
        href: '',
        bgColor,
        color: '#fff',
        posterBg: banner,
        linkImage: '/static/images/common/logo_jd.png',
        pageInfo: { pages: '/pages/platform/jd-sphd', type },
      },
      platform: 'JD',
    },
  }
}
