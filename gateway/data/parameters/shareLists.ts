import { link } from '../pageLink'
import { bannerPicture } from '../pictures'

export default {
  'app.settings.goods.top.list.link': {
    show: true,
    title: '多商品分享',
    content: '一次可以分享<b>20</b>件商品',
    Link: [{ text: '使用教程', url: '/pages/my/goods/share-step' }],
  },
  'app.settings.goods.list.cover': {
    coverList: ['wrapped-gift', 'shopping-bags', 'red-apple', 'dress'].map((icon) =>
      bannerPicture(icon, '好物清单', 588),
    ),
    qrCodeCropSize: { width: 200, height: 200 },
    coverCropSize: { width: 375, height: 210 },
    /** For lists that have no cover of their own. */
    cover: [bannerPicture('shopping-cart', '好物清单', 588)],
  },
  'app.settings.mid.page.top.link': {
    show: true,
    title: '模板中心',
    content: '选一个模板，一分钟做好推广页',
    Link: [link('帮助', 'mid-page')],
  },
}
