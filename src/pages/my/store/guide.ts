/**
 * The guide to sharing and using a mall. Text between "*" is highlighted. The pictures are
 * numbered across all sections.
 */
export const mallGuide = {
  intro: '个人店铺是您自己的购物小站：好友在里面领券下单，您拿佣金，不用囤货，也不用发货。',
  advantages: ['免下载', '商品全', '领券省', '有佣金', '易分享'],
  sections: [
    {
      title: '一、怎样分享店铺',
      steps: [
        {
          text: '打开*个人商城*，按提示完成淘宝、拼多多、唯品会和京东的*授权*。',
          pictures: ['打开个人商城', '完成平台授权'],
        },
        { text: '点链接下方的*设置*，填好商城标题、客服微信和二维码。', pictures: ['填写商城信息'] },
        { text: '点*复制*，把店铺链接发给好友。', pictures: ['复制店铺链接'] },
        { text: '也可以点页面底部的*分享*，直接发到微信、朋友圈或QQ。', pictures: ['选择分享方式'] },
        { text: '选择*相册*会保存一张店铺海报，好友*扫码*就能进店。', pictures: ['保存店铺海报'] },
      ],
    },
    {
      title: '二、好友怎样购物',
      steps: [
        { text: '点开链接，或*长按识别*海报上的二维码，进入店铺。', pictures: ['点开店铺链接', '识别海报二维码'] },
        { text: '*搜索*想买的商品，先*领券*再购买。', pictures: ['搜索想买的商品', '领取优惠券'] },
        { text: '跳转到购物平台*付款*，确认收货后佣金就会*结算*给您。', pictures: ['到购物平台付款', '佣金结算到账'] },
      ],
    },
  ],
}

/** The description of each screenshot, in the order of their numbers. */
export const guidePictures = mallGuide.sections.flatMap(({ steps }) => steps.flatMap(({ pictures }) => pictures))
