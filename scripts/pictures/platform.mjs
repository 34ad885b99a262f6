import { badge, roundBadge, squareBadge } from './draw/platforms.mjs'
import { ACCENT, fade, roundIcon } from './draw/shapes.mjs'

export default {
  '/static/images/common/logo_tb.png': badge('taobao'),
  '/static/images/common/logo_tm.png': badge('tmall'),
  '/static/images/common/logo_tbzb.png': badge('taobaoLive'),
  '/static/images/common/logo_jd.png': badge('jd'),
  '/static/images/common/logo_pdd.png': badge('pinduoduo'),
  '/static/images/common/logo_dy.png': badge('douyin'),
  '/static/images/common/logo_wph.png': badge('vipshop'),
  '/static/images/common/logo_ks.png': badge('kuaishou'),
  '/static/images/common/logo_kl.png': badge('kaola'),
  '/static/images/common/logo_sn.png': badge('suning'),
  '/static/images/common/logo_elm.png': badge('taobaoFlash'),
  '/static/images/common/logo_mt.png': badge('meituan'),
  '/static/images/common/logo_dm.png': badge('duomai'),
  '/static/images/common/logo_dd.png': badge('didi'),
  '/static/images/common/logo_fz.png': badge('fliggy'),
  '/static/images/common/logo_zmrs.png': badge('dutyFree'),
  '/static/images/common/logo_xy.png': badge('xianyu'),
  '/static/images/common/logo_dc.png': badge('dining'),
  '/static/images/common/logo_dyp.png': badge('cinema'),
  '/static/images/common/logo_ysyy.png': badge('media'),
  '/static/images/common/logo_tc.png': badge('tongcheng'),
  '/static/images/common/logo_thkd.png': badge('express'),
  '/static/images/platform/tb/logo_tmgj.png': squareBadge('tmallGlobal'),
  '/static/images/platform/tb/tbzb-logo.png': squareBadge('taobaoLive'),

  // For the jump screen, and for choosing the platform to search on.
  '/static/images/platform/t_tb.png': roundBadge('taobao'),
  '/static/images/platform/t_jd.png': roundBadge('jd'),
  '/static/images/platform/t_pdd.png': roundBadge('pinduoduo'),
  '/static/images/platform/t_wph.png': roundBadge('vipshop'),
  '/static/images/platform/t_sn.png': roundBadge('suning'),
  '/static/images/platform/t_dy.png': roundBadge('douyin'),
  '/static/images/platform/t_ks.png': roundBadge('kuaishou'),
  '/static/images/platform/t_yjzl.png': roundIcon('tabler:link', fade('#FF7BA5', ACCENT, 'down'), { size: 144 }),
}
