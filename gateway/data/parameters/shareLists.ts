import { link } from '../pageLink'
import { bannerPicture } from '../pictures'

export default {
  'app.settings.goods.top.list.link': {
    show: true,
    title: '多商品分享',
    content: '一次可以分享<b>20</b>件商品',
    Link: [link('使用教程', 'share-list')],
  },
  'app.settings.goods.list.cover': {
    coverList: ['wrapped-gift', 'shopping-bags', 'red-apple', 'dress'].map((icon) => bannerPicture(icon, '好物清单', 588)),
    qrCrop: { width: 200, height: 200 },
    coverCrop: { width: 375, height: 210 },
  },
  'app.settings.mid.page.top.link': {
    show: true,
    title: '模板中心',
    content: '选一个模板，一分钟做好推广页',
    Link: [link('帮助', 'mid-page')],
  },
}
