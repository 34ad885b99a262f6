export default {
  'app.super.subsidy.rules.config': { Link: [{ title: '活动规则', url: '/pages/platform/cjbt-rule' }] },
}
