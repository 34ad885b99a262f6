/**
 * Requests whose gateway paths are not settled yet, by the name of their function; all are POSTs.
 * The sample gateway answers at the same addresses, so a change here is enough.
 */
export const paths = {
  // The client refuses this path while Pinduoduo isn't authorised.
  fetchPddChannelActivityLink: '/api/roz/pdd/queryChannelResourceList',
  fetchDouYinGoodsPage: '/api/roz/douYin/queryGoodsPage',
  fetchDouYinActivityPanels: '/api/roz/douYin/queryActivityPanels',
  fetchDouYinSameStyle: '/api/roz/douYin/querySameStyle',
  searchXianyuGoods: '/api/roz/xianyu/querySearchGoods',
  getHotSearchWords: '/api/search/getHotSearchWords',
  fetchNewUserZeroPriceGoods: '/api/homePage/queryNewUserZeroPriceGoods',
  checkNewUserSubsidy: '/api/homePage/checkNewUserSubsidy',
  registerAllSuperSubsidy: '/api/mktPukBanner/registerAllSuperSubsidy',
  addGoodsFootprint: '/api/userGoodsFootprint/add',
  getCollectionPage: '/api/userGoodsCollection/getPage',
  getMyShareListPage: '/api/shareList/getMyPage',
  getOfficialShareListPage: '/api/shareList/getOfficialPage',
  getShareListDetail: '/api/shareList/getDetail',
  getShareListGoodsPage: '/api/shareList/getGoodsPage',
  saveShareList: '/api/shareList/save',
  deleteShareList: '/api/shareList/delete',
  getInviterByCode: '/api/user/getInviterByCode',
  bindWechat: '/api/user/bindWechat',
  updateUserInfo: '/api/user/updateUserInfo',
  getAccountSecurityInfo: '/api/user/getAccountSecurityInfo',
  getSuperiorInfo: '/api/user/getSuperiorInfo',
  getUpgradeRules: '/api/userLevel/getUpgradeRules',
  applyUpgrade: '/api/userLevel/applyUpgrade',
  getMallConfig: '/api/personalMall/getMallConfig',
  getIdentityStatus: '/api/userIdentityAuth/getStatus',
  getWithdrawConfig: '/api/finUserAccount/getWithdrawConfig',
  qaBlacklistSyncConfigGet: '/api/vov/qa/blacklist/syncConfig/get',
  qaBlacklistDelete: '/api/vov/qa/blacklist/delete',
} as const
