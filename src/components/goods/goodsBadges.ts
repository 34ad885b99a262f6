import { defineComponent, h, type VNode } from 'vue'
import { couponText, type GoodsItem } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { cssLength } from '@/components/length'
import './goodsBadges.css'

interface Amount {
  value?: number | string | null
}
type Coupon = Amount & { info?: GoodsItem | null }

const frame = (look: string, pieces: (VNode | string)[], style?: object) =>
  h('span', { class: ['goods-badge', look], style }, pieces)
/** The first cell of a badge. */
const label = (text: string) => h('b', text)
const icon = (src: string) => h('img', { src, alt: '' })
const large = (text: unknown) => h('strong', String(text))

/** A badge for an amount. Renders nothing unless the amount is greater than 0. */
const amountBadge = <Props extends Amount>(
  draw: (props: Props) => VNode,
  ...others: Exclude<keyof Props & string, 'value'>[]
) =>
  defineComponent((props: Props) => () => (toDecimal(props.value)?.gt(0) ? draw(props) : null), {
    props: ['value', ...others] as (keyof Props & string)[],
  })

const textTag = (look: string) =>
  defineComponent((props: { value?: string | null }) => () => (props.value ? frame(look, [props.value]) : null), {
    props: ['value'],
  })

/** "栗舟专属券 5元", for Vipshop "栗舟专属券 8.5折". */
export const GoodsCoupon1 = amountBadge<Coupon>(
  ({ value, info }) => frame('coupon', [label('栗舟专属券'), couponText(value, info?.allianceType)]),
  'info',
)

/** "券 5元", for Vipshop only "8.5折". */
export const GoodsCoupon2 = amountBadge<Coupon & { mr?: string }>(
  ({ value, info, mr = '16rpx' }) => {
    const text = couponText(value, info?.allianceType)
    return frame('coupon', info?.allianceType === 'VIP' ? [text] : [label('券'), text], { marginRight: cssLength(mr) })
  },
  'info',
  'mr',
)

/** "券 5元" in larger type. */
export const GoodsCoupon3 = amountBadge(({ value }) => frame('packet', [label('券'), large(value), '元']))

/** "红包 5元" in larger type. */
export const GoodsTag2 = amountBadge(({ value }) => frame('packet', [label('红包'), large(value), '元']))

/** "返 5元". */
export const GoodsRebate1 = amountBadge(({ value }) => frame('rebate', [label('返'), `${value}元`]))

/** A pink icon "返", and "¥5". */
export const GoodsRebate2 = amountBadge(({ value }) =>
  frame('money', [icon('/static/images/common/rebate.png'), `¥${value}`]),
)

/** "预估赚 ¥5". */
export const GoodsRebate3 = amountBadge(({ value }) => frame('money', [h('span', '预估赚'), `¥${value}`]))

/** An orange icon "返", and "5元". */
export const GoodsRebate4 = amountBadge(({ value }) =>
  frame('money expanded', [icon('/static/images/common/rebate_4.png'), `${value}元`]),
)

/** "佣金￥5+分享佣金膨胀￥8". */
export const GoodsRebate5 = amountBadge<Amount & { explosionValue?: number | string | null }>(
  ({ value, explosionValue }) =>
    frame('commission', ['佣金', large(`￥${value}`), '+分享佣金膨胀', large(`￥${explosionValue ?? 0}`)]),
  'explosionValue',
)

/** Any text, in orange. */
export const GoodsTag1 = textTag('tag')

/** Any text, in red with a border. */
export const GoodsTag3 = textTag('tag bordered')

/** Any text, in white on purple. */
export const GoodsTagPurple = textTag('tag purple')
