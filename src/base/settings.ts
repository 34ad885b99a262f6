const env = import.meta.env

/** An empty origin means the app's own origin, where the sample gateway runs. */
const originOr = (origin: string): string => withoutSlash(origin) || globalThis.location?.origin || ''
/** Removes slashes at the end, because paths are appended to the address. */
const withoutSlash = (address: string): string => address.trim().replace(/\/+$/, '')

/** Splits a list at commas and blanks. Drops empty entries, because they would match every text. */
const entriesOf = (list: string): string[] => list.split(/[\s,]+/).filter(Boolean)

/** Puts the app's own origin in front of an address that is only a path. */
const withOrigin = (address: string): string => (address.startsWith('/') ? originOr('') + address : address)

const production = {
  apiUrl: `${originOr(env.VITE_PRODUCTION_API_ORIGIN)}/app`,
  h5Url: withoutSlash(env.VITE_PRODUCTION_H5_URL),
  activityH5Url: withOrigin(withoutSlash(env.VITE_PRODUCTION_ACTIVITY_H5_URL)),
}
const environments = {
  test: {
    apiUrl: `${originOr(env.VITE_TEST_API_ORIGIN)}/app`,
    h5Url: withoutSlash(env.VITE_TEST_H5_URL),
    activityH5Url: withOrigin(withoutSlash(env.VITE_TEST_ACTIVITY_H5_URL)),
  },
  production,
  preview: { ...production, apiUrl: `${originOr(env.VITE_PREVIEW_API_ORIGIN)}/app` },
}

const selected = environments[env.VITE_ENVIRONMENT as keyof typeof environments]
if (!selected) throw new Error(`VITE_ENVIRONMENT is not a known environment: ${env.VITE_ENVIRONMENT}`)

/** The settings of the build. `.env.example` explains each of them. */
export const settings = {
  ...selected,
  /** True in builds for testers, which show some additional information. */
  isTestBuild: env.VITE_ENVIRONMENT === 'test',
  apiSecret: env.VITE_API_SECRET,
  /** Has pictures under `/app/images/` and static pages under `/html/static-page/`. */
  staticHost: originOr(env.VITE_STATIC_HOST),
  imageHost: originOr(env.VITE_IMAGE_HOST),
  siteId: env.VITE_SITE_ID,
  pageId: env.VITE_SITE_PAGE_ID,
  activityPageId: env.VITE_SITE_ACTIVITY_PAGE_ID,
  jdTakeoutUrl: env.VITE_JD_TAKEOUT_URL,
  jdTakeoutActivityUrls: entriesOf(env.VITE_JD_TAKEOUT_ACTIVITY_URLS),
  dineAndDashLogo: originOr(env.VITE_IMAGE_HOST) + env.VITE_DINE_AND_DASH_LOGO,
  comparisonRulesUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_COMPARISON_RULES_PAGE,
  /** A link that contains one of these leads to Taobao or Tmall. */
  taobaoHosts: entriesOf(env.VITE_TAOBAO_HOSTS),
  jdDomains: entriesOf(env.VITE_JD_DOMAIN),
  /** The same for other platforms, as pairs of a platform's code and its hosts. */
  moreLinkHosts: [...new URLSearchParams(env.VITE_MORE_LINK_HOSTS)].map(
    ([platform, hosts]) => [platform, entriesOf(hosts)] as const,
  ),
  taobaoAppKey: env.VITE_TAOBAO_APP_KEY,
  bwcDefaultMiniAppId: env.VITE_TAKEOUT_MINI_PROGRAM,
  /** The account ids of mini programs by their app ids, written like a URL query. */
  miniProgramOriginIds: env.VITE_MINI_PROGRAM_ORIGIN_IDS,
  appLogoUrl: withOrigin(env.VITE_APP_LOGO_URL),
  taobaoAuthHelpUrl: withOrigin(env.VITE_TAOBAO_AUTH_HELP_URL),
  /**
   * Paths of the pages that explain how to authorise Taobao, Pinduoduo, Vipshop and JD, in this order
   * and separated by commas.
   */
  authGuidePages: env.VITE_AUTH_GUIDE_PAGES,
  filing: { number: env.VITE_FILING_NUMBER, site: env.VITE_FILING_SITE },
  /** A video on how buying on Taobao earns a rebate. */
  taobaoTutorialUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_TAOBAO_TUTORIAL_VIDEO,
  /** Pages of these sites may call functions of the app, as the service's own pages can. */
  trustedWebSites: entriesOf(env.VITE_TRUSTED_WEB_SITES),
  /**
   * Sites that the identity check may redirect to. Their pages may call the same functions of the app as the
   * page of the check itself.
   */
  identityCheckSites: entriesOf(env.VITE_IDENTITY_CHECK_SITES),
  /** The gateway's number for SMS codes that are sent to change a password. */
  passwordSmsType: Number(env.VITE_PASSWORD_SMS_TYPE),
  pcConversionHost: env.VITE_PC_CONVERSION_HOST,
  /** Hot updates are installed only if this key verifies their signature. */
  updatePublicKey: env.VITE_UPDATE_PUBLIC_KEY,
  captcha: {
    scriptUrl: withOrigin(env.VITE_CAPTCHA_SCRIPT_URL),
    prefix: env.VITE_CAPTCHA_PREFIX,
    sceneId: env.VITE_CAPTCHA_SCENE_ID,
  },
  appIdentifier: env.VITE_APP_IDENTIFIER,
  userAgreementUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_USER_AGREEMENT_PAGE,
  privacyPolicyUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_PRIVACY_POLICY_PAGE,
  /**
   * While `myFlag` is on, the menus of the my tab open this page and the next two instead of those
   * that operators have set.
   */
  promotionRulesUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_PROMOTION_RULES_PAGE,
  cooperationUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_COOPERATION_PAGE,
  companyUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_COMPANY_PAGE,
  officialAccountQrCode: originOr(env.VITE_STATIC_HOST) + env.VITE_OFFICIAL_ACCOUNT_QR_CODE,
  wechatService: { corpid: env.VITE_WECHAT_SERVICE_CORP_ID, url: env.VITE_WECHAT_SERVICE_URL },
}
