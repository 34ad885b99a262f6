const env = import.meta.env

/** An origin left empty is the app's own: there the sample gateway answers. */
const originOr = (origin: string): string => withoutSlash(origin) || globalThis.location?.origin || ''
/** Paths are put behind it. */
const withoutSlash = (address: string): string => address.trim().replace(/\/+$/, '')

/** Entries separated by commas or blanks. An empty one would be found in every text. */
const entriesOf = (list: string): string[] => list.split(/[\s,]+/).filter(Boolean)

/** A path alone lies on the app's own origin. */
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
if (!selected) throw new Error(`VITE_ENVIRONMENT names no environment: ${env.VITE_ENVIRONMENT}`)

/** The settings of the build; .env.example explains each. */
export const settings = {
  ...selected,
  /** Shows what only testers need. */
  isTestBuild: env.VITE_ENVIRONMENT === 'test',
  apiSecret: env.VITE_API_SECRET,
  /** Pictures under "/app/images/" and static pages under "/html/static-page/". */
  staticHost: originOr(env.VITE_STATIC_HOST),
  imageHost: originOr(env.VITE_IMAGE_HOST),
  siteId: env.VITE_SITE_ID,
  pageId: env.VITE_SITE_PAGE_ID,
  activityPageId: env.VITE_SITE_ACTIVITY_PAGE_ID,
  jdTakeoutUrl: env.VITE_JD_TAKEOUT_URL,
  jdTakeoutActivityUrls: entriesOf(env.VITE_JD_TAKEOUT_ACTIVITY_URLS),
  dineAndDashLogo: originOr(env.VITE_IMAGE_HOST) + env.VITE_DINE_AND_DASH_LOGO,
  comparisonRulesUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_COMPARISON_RULES_PAGE,
  /** A link that holds one of them is Taobao's or Tmall's. */
  taobaoHosts: entriesOf(env.VITE_TAOBAO_HOSTS),
  jdDomains: entriesOf(env.VITE_JD_DOMAIN),
  /** The same for further platforms, by their code. */
  moreLinkHosts: [...new URLSearchParams(env.VITE_MORE_LINK_HOSTS)].map(([platform, hosts]) => [platform, entriesOf(hosts)] as const),
  taobaoAppKey: env.VITE_TAOBAO_APP_KEY,
  bwcDefaultMiniAppId: env.VITE_TAKEOUT_MINI_PROGRAM,
  /** Mini programs' account ids by their app ids, written as a query. */
  miniProgramOriginIds: env.VITE_MINI_PROGRAM_ORIGIN_IDS,
  appLogoUrl: withOrigin(env.VITE_APP_LOGO_URL),
  taobaoAuthHelpUrl: withOrigin(env.VITE_TAOBAO_AUTH_HELP_URL),
  /** How a user authorises Taobao, Pinduoduo, Vipshop and JD. */
  authGuidePages: env.VITE_AUTH_GUIDE_PAGES,
  filing: { number: env.VITE_FILING_NUMBER, site: env.VITE_FILING_SITE },
  /** A video on how buying on Taobao earns a rebate. */
  taobaoTutorialUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_TAOBAO_TUTORIAL_VIDEO,
  /** Their pages may talk to the app, as the service's own do. */
  trustedWebSites: entriesOf(env.VITE_TRUSTED_WEB_SITES),
  /** Sites to which the page that checks a person's identity may lead on; they may talk to its host, too. */
  identityCheckSites: entriesOf(env.VITE_IDENTITY_CHECK_SITES),
  /** What the gateway calls an SMS code that is for a new password. */
  passwordSmsType: Number(env.VITE_PASSWORD_SMS_TYPE),
  pcConversionHost: env.VITE_PC_CONVERSION_HOST,
  /** Hot packages are installed only when this key verifies them. */
  updatePublicKey: env.VITE_UPDATE_PUBLIC_KEY,
  captcha: {
    scriptUrl: withOrigin(env.VITE_CAPTCHA_SCRIPT_URL),
    prefix: env.VITE_CAPTCHA_PREFIX,
    sceneId: env.VITE_CAPTCHA_SCENE_ID,
  },
  appIdentifier: env.VITE_APP_IDENTIFIER,
  userAgreementUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_USER_AGREEMENT_PAGE,
  privacyPolicyUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_PRIVACY_POLICY_PAGE,
  /** What the my tab's menus open in place of what operators set there, while its flag is on. */
  promotionRulesUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_PROMOTION_RULES_PAGE,
  cooperationUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_COOPERATION_PAGE,
  companyUrl: originOr(env.VITE_STATIC_HOST) + env.VITE_COMPANY_PAGE,
  officialAccountQrCode: originOr(env.VITE_STATIC_HOST) + env.VITE_OFFICIAL_ACCOUNT_QR_CODE,
  wechatService: { corpid: env.VITE_WECHAT_SERVICE_CORP_ID, url: env.VITE_WECHAT_SERVICE_URL },
}
