import { iconPicture } from '../pictures'

export default {
  'app.payment.method': {
    value: 'alipay',
    list: [
      { code: 'alipay', icon: iconPicture('credit-card'), labelPay: '支付宝', show: true },
      { code: 'balance', icon: iconPicture('money-bag'), labelPay: '账户余额', show: true },
    ],
  },
}
