import type { JumpAction } from '@/base/jumpAction'
import type { PagePath } from '@/router/pageTable'
import { iconPicture } from '../pictures'

const route = (name: string, page: PagePath, icon: string): JumpAction & { icon: string } => ({
  type: 0,
  data: { route: page },
  name,
  icon: iconPicture(icon),
})
const helpPage = (name: string) => `/html/static-page/pages/${name}/${name}.html`

export default {
  'app.help.page.config': {
    sections: [
      {
        id: 1,
        layout: 'topGrid',
        title: '自助服务',
        text: '不用等，自己就能办',
        items: [
          route('订单问题', '/pages/my/help/list', 'package'),
          route('找回订单', '/pages/my/find-order', 'magnifying-glass-tilted-left'),
          route('平台授权', '/pages/my/set/auth', 'key'),
          route('联系客服', '/pages/my/customerService/index', 'speech-balloon'),
        ],
      },
      {
        id: 2,
        layout: 'grid2',
        title: '新手入门',
        items: [
          route('粘贴查券', '/pages/convert-link/index', 'link'),
          route('0元购', '/pages/platform/xr0yg', 'wrapped-gift'),
          route('会员权益', '/pages/my/vip/index', 'crown'),
          route('商学院', '/pages/my/college', 'graduation-cap'),
        ],
      },
      {
        id: 3,
        layout: 'cell',
        title: '大家都在问',
        items: [
          { type: 4, name: '什么是比价订单？', data: { link_type: 0, url: helpPage('shimoshibijiadingdan_') } },
          {
            type: 4,
            name: '收货了但没有收到返利怎么办？',
            data: { link_type: 0, url: helpPage('shouhuoledanmeiyaofanlizenmoban_') },
          },
          route('订单为什么会失效？', '/pages/my/help/dingdansixiao', 'warning'),
          route('怎样修改提现账户？', '/pages/my/set/index', 'gear'),
        ],
      },
    ],
  },
}
