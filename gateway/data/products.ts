/**
 * The products of the sample's shops: icon | brand | name | sizes | price of the first size in yuan. Several platforms
 * offer each product, at different prices.
 */
const table: Record<string, string> = {
  美妆护肤: `
    lotion-bottle | 山茶里 | 氨基酸洁面乳 温和控油不紧绷 | 120g/120g×2 | 79
    lotion-bottle | 白露集 | 玻尿酸补水爽肤水 敏感肌可用 | 200ml/400ml | 128
    lipstick | 半夏 | 丝绒哑光口红 显白不拔干 | 3.5g/礼盒装 | 89
    sparkles | 山茶里 | 烟酰胺亮肤精华液 提亮淡纹 | 30ml/30ml×2 | 199
    lotion-bottle | 晴川 | 清爽防晒乳 SPF50+ 军训户外 | 50ml/50ml×2 | 99
    nail-polish | 半夏 | 水性可剥指甲油 无异味 | 6色/12色 | 39.9
    mirror | 拾光里 | 桌面化妆镜 三色补光 | 白色/粉色 | 69
    lotion-bottle | 白露集 | 神经酰胺面霜 保湿修护 | 50g | 168
    sponge | 半夏 | 美妆蛋 干湿两用不吃粉 | 3个/6个 | 29.9
    lipstick | 橘子海 | 镜面唇釉 水润不粘杯 | 2支装 | 59`,
  食品零食: `
    chestnut | 栗香坊 | 甘栗仁 开袋即食软糯香甜 | 100g×5/100g×10 | 49.9
    peanuts | 野果集 | 每日坚果混合果仁 孕妇儿童零食 | 750g/30包礼盒 | 109
    cookie | 麦田光年 | 手工黄油曲奇 下午茶点心 | 400g/600g | 45
    chocolate-bar | 橘子海 | 黑巧克力 72%可可 低糖 | 130g/130g×3 | 39
    bento-box | 小满家 | 自热米饭 宿舍方便速食 | 3盒/6盒 | 59.9
    steaming-bowl | 巷子口 | 手工鲜面 番茄牛腩味 | 4人份/8人份 | 46
    hot-beverage | 北岸 | 冷萃速溶咖啡 0蔗糖 | 18颗/36颗 | 99
    teapot | 云上青 | 明前绿茶 高山云雾茶叶 | 250g/500g | 158
    honey-pot | 野果集 | 百花蜂蜜 农家自产 | 500g/1000g | 65
    canned-food | 巷子口 | 黄桃罐头 糖水水果 | 4罐/8罐 | 42
    moon-cake | 栗香坊 | 板栗酥饼 传统糕点 | 12枚/24枚 | 36.8
    bubble-tea | 小满家 | 冲泡奶茶 红豆味杯装 | 10杯/20杯 | 38`,
  生鲜水果: `
    tangerine | 果然鲜 | 爱媛果冻橙 当季现摘 | 5斤/9斤 | 39.9
    mango | 果然鲜 | 小台芒 树上熟 | 5斤/10斤 | 45
    kiwi-fruit | 野果集 | 红心猕猴桃 即食软甜 | 12枚/24枚 | 49
    red-apple | 果然鲜 | 冰糖心丑苹果 脆甜多汁 | 5斤/10斤 | 42
    cherries | 果然鲜 | 大樱桃 顺丰空运 | 2斤/4斤 | 89
    shrimp | 渔小满 | 鲜冻大虾 单冻不粘连 | 3斤/4斤 | 128
    egg | 青禾记 | 散养土鸡蛋 谷物喂养 | 30枚/60枚 | 49.9
    cut-of-meat | 青禾记 | 原切牛腱子 卤煮家用 | 1kg/2kg | 119
    ear-of-corn | 青禾记 | 东北甜糯玉米 真空锁鲜 | 8根/10根 | 33.9
    roasted-sweet-potato | 青禾记 | 烟薯25号 蜜薯地瓜 | 5斤/9斤 | 29.9`,
  家用电器: `
    shower | 松间 | 高速吹风机 负离子护发 | 白色/墨绿 | 299
    cooking | 松间 | 空气炸锅 可视大容量 | 5L/7L | 269
    hot-beverage | 松间 | 恒温电热水壶 316不锈钢 | 1.5L/1.7L | 139
    television | 星野 | 4K智能电视 护眼全面屏 | 55英寸/65英寸 | 1899
    broom | 星野 | 无线吸尘器 除螨大吸力 | 标准版/旗舰版 | 699
    light-bulb | 星野 | 国AA级护眼台灯 学习专用 | 白色/绿色 | 159
    snowflake | 松间 | 桌面空调扇 静音冷风 | 3L | 199
    toothbrush | 星野 | 声波电动牙刷 100天续航 | 单支/情侣款 | 129
    bowl-with-spoon | 松间 | 迷你电饭煲 宿舍一人食 | 1.2L/1.6L | 119
    droplet | 松间 | 静音加湿器 卧室大雾量 | 4L/6L | 109`,
  手机数码: `
    headphone | 星野 | 头戴式降噪耳机 40小时续航 | 黑色/米白 | 359
    mobile-phone | 星野 | 5G智能手机 长续航大屏 | 8+256G/12+256G | 1699
    battery | 电小满 | 20000毫安充电宝 双向快充 | 黑色/白色 | 99
    electric-plug | 电小满 | 氮化镓充电器 三口快充 | 65W/100W | 129
    keyboard | 键客 | 三模机械键盘 热插拔 | 87键/99键 | 239
    computer-mouse | 键客 | 静音无线鼠标 人体工学 | 黑色/粉色 | 69
    watch | 星野 | 智能手表 心率血氧监测 | 蓝色/黑色 | 399
    laptop | 星野 | 轻薄笔记本电脑 16G内存 | 512G/1T | 3999
    camera | 北岸 | 复古拍立得相机 学生礼物 | 单机/套餐 | 469
    speaker-high-volume | 北岸 | 便携蓝牙音箱 防水低音 | 绿色/灰色 | 149`,
  女装: `
    dress | 南风巷 | 法式茶歇碎花连衣裙 收腰显瘦 | S/M/L | 189
    t-shirt | 南风巷 | 重磅纯棉短袖T恤 宽松百搭 | S/M/L/XL | 79
    womans-clothes | 梨园里 | 真丝衬衫 通勤气质上衣 | S/M/L | 329
    jeans | 南风巷 | 高腰阔腿牛仔裤 垂感显高 | 26/27/28/29 | 139
    coat | 梨园里 | 双面羊毛大衣 中长款 | S/M/L | 699
    scarf | 梨园里 | 羊绒围巾 秋冬加厚 | 米色/灰色 | 149
    one-piece-swimsuit | 橘子海 | 连体泳衣 遮肚显瘦 | M/L/XL | 129
    socks | 一禾 | 中筒堆堆袜 秋冬纯棉 | 5双/10双 | 29.9
    womans-hat | 南风巷 | 大檐遮阳帽 可折叠 | 米色/卡其 | 49`,
  男装: `
    t-shirt | 北岸 | 冰丝速干短袖 透气运动 | L/XL/2XL | 69
    jeans | 北岸 | 直筒休闲裤 四季通勤 | 30/32/34 | 129
    coat | 北岸 | 三合一冲锋衣 防风防水 | L/XL/2XL | 359
    shorts | 北岸 | 五分工装短裤 宽松薄款 | L/XL | 79
    necktie | 晴川 | 免烫商务衬衫 长袖抗皱 | 39/40/41 | 159
    socks | 一禾 | 防臭船袜 夏季薄款 | 6双/12双 | 35
    billed-cap | 北岸 | 软顶棒球帽 大头围 | 黑色/卡其 | 45`,
  鞋靴箱包: `
    running-shoe | 疾风 | 缓震跑步鞋 轻便透气 | 36-40/41-44 | 259
    high-heeled-shoe | 梨园里 | 尖头细跟单鞋 不磨脚 | 35-39 | 199
    hiking-boot | 疾风 | 防滑登山鞋 户外徒步 | 39-44 | 329
    womans-sandal | 橘子海 | 厚底凉鞋 百搭软底 | 35-40 | 119
    handbag | 梨园里 | 真皮托特包 大容量通勤 | 棕色/黑色 | 459
    backpack | 鹿鸣 | 双肩书包 护脊减负 | 小号/大号 | 169
    luggage | 鹿鸣 | 静音万向轮行李箱 | 20寸/24寸 | 299
    clutch-bag | 拾光里 | 腋下包 小众设计 | 白色/酒红 | 139
    purse | 拾光里 | 短款钱包 多卡位 | 粉色/黑色 | 79`,
  母婴玩具: `
    baby-bottle | 小鹿呀 | 宽口径玻璃奶瓶 防胀气 | 160ml/240ml | 89
    teddy-bear | 小鹿呀 | 安抚小熊玩偶 可水洗 | 35cm/50cm | 69
    puzzle-piece | 拼拼乐 | 木质拼图 3-6岁早教 | 100片/300片 | 45
    roll-of-paper | 小鹿呀 | 婴儿云柔巾 干湿两用 | 6包/12包 | 79
    baby | 小鹿呀 | 超薄透气纸尿裤 | M50片/L46片 | 109
    kite | 拼拼乐 | 沙燕风筝 微风易飞 | 1.2米/1.6米 | 39
    crayon | 拼拼乐 | 可水洗蜡笔 不脏手 | 24色/36色 | 32
    bathtub | 小鹿呀 | 折叠婴儿浴盆 感温 | 粉色/蓝色 | 119`,
  居家日用: `
    bed | 一禾 | 全棉四件套 60支贡缎 | 1.5m/1.8m | 299
    roll-of-paper | 云朵先生 | 悬挂式抽纸 加厚5层 | 8提/12提 | 49.9
    soap | 云朵先生 | 洗衣凝珠 持久留香 | 52颗/104颗 | 59.9
    umbrella | 云朵先生 | 全自动晴雨伞 防晒防紫外线 | 蓝色/粉色 | 55
    basket | 小满家 | 桌面收纳筐 可叠放 | 3个/6个 | 36
    candle | 拾光里 | 香薰蜡烛 卧室助眠 | 150g/礼盒 | 68
    potted-plant | 绿野 | 桌面绿萝盆栽 净化空气 | 1盆/3盆 | 25.9
    bucket | 云朵先生 | 免手洗平板拖把 一拖净 | 标准/加大 | 79
    alarm-clock | 小满家 | 静音夜光闹钟 学生床头 | 白色/绿色 | 39
    couch-and-lamp | 拾光里 | 氛围落地灯 客厅卧室 | 暖光/三色 | 169`,
  厨房餐具: `
    cooking | 一口锅 | 麦饭石不粘锅 少油烟 | 28cm/30cm | 149
    kitchen-knife | 一口锅 | 锻打菜刀 切片砍骨两用 | 单刀/三件套 | 99
    chopsticks | 小满家 | 合金筷子 防滑耐高温 | 5双/10双 | 29.9
    teacup-without-handle | 云上青 | 手绘盖碗茶具 家用套装 | 6杯/8杯 | 129
    cup-with-straw | 北岸 | 大容量吸管杯 带刻度 | 1L/1.5L | 59
    bowl-with-spoon | 小满家 | 日式陶瓷餐具 釉下彩 | 12件/24件 | 119
    fork-and-knife | 小满家 | 便携餐具 304不锈钢 | 三件套 | 25`,
  运动户外: `
    badminton | 疾风 | 全碳素羽毛球拍 超轻 | 单拍/双拍 | 189
    basketball | 疾风 | 吸湿防滑篮球 室内外通用 | 7号/5号 | 109
    tent | 鹿鸣 | 全自动露营帐篷 防晒防雨 | 3-4人/5-8人 | 239
    bicycle | 疾风 | 山地自行车 变速减震 | 24寸/26寸 | 799
    fishing-pole | 渔小满 | 台钓竿 轻硬28调 | 3.6米/4.5米 | 159
    boxing-glove | 疾风 | 拳击手套 成人训练 | 8oz/10oz | 99
    skateboard | 疾风 | 双翘滑板 初学者 | 枫木/碳纤 | 149
    tennis | 疾风 | 单人网球回弹训练器 | 标准/加重 | 59`,
  宠物用品: `
    cat-face | 喵星铺 | 冻干双拼猫粮 全价无谷 | 1.5kg/5kg | 119
    dog-face | 旺仔屋 | 低敏狗粮 小型犬通用 | 2kg/10kg | 139
    bone | 旺仔屋 | 洁齿磨牙棒 除口臭 | 20支/60支 | 39.9
    paw-prints | 喵星铺 | 豆腐猫砂 除臭无尘 | 2.5kg×4/2.5kg×8 | 79
    fish | 喵星铺 | 猫条零食 补水增肥 | 20支/60支 | 36
    hamster | 旺仔屋 | 仓鼠亚克力笼 全景大别墅 | 单层/双层 | 89`,
  图书文具: `
    open-book | 知行书局 | 少年诗词课 彩图注音版 | 全套6册 | 98
    books | 知行书局 | 中国历史故事集 小学生课外读物 | 全套8册 | 128
    pencil | 拼拼乐 | 洞洞铅笔 矫正握姿 | 30支/60支 | 22.9
    notebook | 拾光里 | 手账本礼盒 简约加厚 | 2本/4本 | 39
    printer | 键客 | 错题打印机 家用迷你 | 白色/粉色 | 199`,
}

/** Products that only special platforms offer. */
const special: Record<string, string> = {
  免税美妆: `
    lotion-bottle | 海岛免税 | 奢润抗皱精华 旅行装 | 30ml/50ml | 680
    lipstick | 海岛免税 | 限定色唇膏礼盒 | 3支装 | 520
    sunglasses | 海岛免税 | 偏光太阳镜 轻奢款 | 黑色/茶色 | 899
    sparkles | 海岛免税 | 修护精华露 大瓶装 | 75ml/100ml | 1080
    nail-polish | 海岛免税 | 香氛甲油套装 限定 | 4色 | 260
    watch | 海岛免税 | 机械腕表 蓝宝石镜面 | 男款/女款 | 3280
    handbag | 海岛免税 | 小羊皮链条包 | 黑色/米白 | 2680
    chocolate-bar | 海岛免税 | 黑松露巧克力礼盒 | 24颗 | 168
    purse | 海岛免税 | 压纹长款钱包 | 棕色 | 980`,
  生活服务: `
    pizza | 柴火披萨 | 双人套餐代金券 周末通用 | 1张/2张 | 128
    bubble-tea | 茶小满 | 奶茶任选券 全场通用 | 1杯/3杯 | 18
    hamburger | 街角汉堡 | 三人分享餐 到店外卖可用 | 1份 | 99`,
  出行旅游: `
    hotel | 海湾假日 | 海景房两晚连住 含双早 | 大床/双床 | 899
    ticket | 森林乐园 | 一日门票 成人儿童通用 | 单人/亲子 | 168
    taxi | 出行月卡 | 打车立减券包 全城可用 | 5张/10张 | 19.9`,
  酒店门票: `
    house-with-garden | 山野民宿 | 湖景院落整栋 亲子出游 | 1晚/2晚 | 658
    hot-springs | 云上温泉 | 温泉酒店双人套餐 含双早 | 平日/周末 | 599
    hotel | 城市驿站 | 地铁口双床房 全国通用 | 1晚/3晚 | 239
    camping | 鹿鸣营地 | 星空露营两天一夜 装备齐全 | 双人/四人 | 468
    ferris-wheel | 欢乐水岸 | 乐园亲子套票 免排队 | 一大一小/两大一小 | 299
    panda | 野生动物园 | 亲子门票 含小火车 | 一大一小/两大一小 | 220
    castle | 古城景区 | 联票 三日内有效 | 成人/学生 | 88
    sushi | 樱町寿司 | 日料自助晚餐 节假日通用 | 单人/双人 | 198
    lobster | 海边小馆 | 海鲜自助餐 龙虾不限量 | 单人/双人 | 328
    pot-of-food | 山城老火锅 | 火锅自助 含酒水 | 单人/四人 | 99
    shortcake | 海湾假日 | 酒店下午茶自助 | 双人 | 168`,
}

export interface Product {
  category: string
  icon: string
  maker: string
  name: string
  sizes: string[]
  price: number
}

const read = (tables: Record<string, string>): Product[] =>
  Object.entries(tables).flatMap(([category, lines]) =>
    lines
      .trim()
      .split('\n')
      .map((line) => {
        const [icon = '', maker = '', name = '', sizes = '', price = ''] = line.split('|').map((cell) => cell.trim())
        return { category, icon, maker, name, sizes: sizes.split('/'), price: Number(price) }
      }),
  )

export const products = read(table)
export const specialProducts = read(special)
