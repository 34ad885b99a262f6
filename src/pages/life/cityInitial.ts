/**
 * The first characters of China's cities. Some are pronounced differently in a city's name than alone (重庆, 厦门). The
 * library that knows all characters is large, so it is loaded only for a city whose first character isn't listed here.
 */
const characters: Record<string, string> = {
  A: '阿安鞍澳',
  B: '北包保本白滨蚌巴亳百毕宝博',
  C: '重成长常承沧昌赤朝滁池郴潮崇楚',
  D: '大东德丹达儋迪定',
  E: '鄂恩',
  F: '福佛抚阜防',
  G: '广贵桂赣甘果固高',
  H: '杭合哈海黄衡邯呼葫鹤黑淮湖菏怀惠河贺红汉和',
  J: '济金江嘉九晋锦吉鸡佳景焦荆揭酒',
  K: '昆开克喀',
  L: '兰洛连柳六临辽廊吕丽龙聊漯娄来泸乐凉拉林陇',
  M: '马牡绵梅茂眉',
  N: '南宁内怒那',
  P: '攀平萍盘莆濮普',
  Q: '青秦泉衢齐七潜清钦琼黔曲庆',
  R: '日瑞',
  S: '上深沈石苏绍三朔四松双绥宿商十随神邵韶汕遂山',
  T: '天太唐台泰铁通铜吐塔图',
  W: '乌武无温威芜潍梧五文万渭吴',
  X: '西厦新徐宣许邢忻兴锡信襄孝咸仙湘香',
  Y: '银宜扬延盐玉烟阳运营伊鹰岳益永云雅榆',
  Z: '郑中珠株张湛镇舟漳淄枣周驻肇自资遵昭',
}
const initials = new Map(
  Object.entries(characters).flatMap(([letter, all]) => [...all].map((character) => [character, letter] as const)),
)

/** The letter under which a city is listed. */
export async function getCityInitial(name: string): Promise<string> {
  const [first = ''] = name
  const known = initials.get(first)
  if (known) return known
  try {
    const { pinyin } = await import('pinyin-pro')
    const initial = pinyin(first, { toneType: 'none' }).charAt(0).toUpperCase()
    return /[A-Z]/.test(initial) ? initial : 'Z'
  } catch {
    return 'Z'
  }
}
