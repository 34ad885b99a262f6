/** The pictures that users send with an invitation, by the number in the picture's name: icons and headline. */
const invitations: readonly [motifs: string, text: string][] = [
  ['handshake wrapped-gift', '邀请好友 一起省一起赚'],
  ['confetti-ball red-envelope', '新人有礼 注册就领红包'],
  ['sparkles shopping-bags', '隐藏优惠券 先领券再下单'],
  ['magnifying-glass-tilted-left', '一搜就有券 淘宝京东拼多多'],
  ['fire shopping-cart', '限时好价 每天上新'],
  ['shopping-bags', '淘宝省钱 领券下单有返利'],
  ['shopping-cart', '京东省钱 自营也有返利'],
  ['package', '拼多多省钱 百亿补贴再返利'],
  ['money-bag', '0元开店 分享就能赚'],
  ['hotel airplane', '出门旅行 机票酒店有返利'],
  ['bubble-tea', '奶茶自由 每天领红包'],
  ['ticket', '电影特惠 好座先挑'],
  ['takeout-box', '外卖红包 每天都能领'],
  ['steaming-bowl', '美团外卖 先领券再点餐'],
  ['hamburger motor-scooter', '淘宝闪购 半价吃大餐'],
]
export const invitationPicture = (number: number): [motifs: string[], text: string] => {
  const [motifs, text] = invitations[number - 1] ?? invitations[0]!
  return [motifs.split(' '), text]
}
