/// <reference types="vite/client" />

interface ViteTypeOptions {
  strictImportMetaEnv: unknown
}
/** The settings from `.env.example`. */
interface ImportMetaEnv {
  /** The version in `package.json`. */
  readonly VITE_APP_VERSION: string
  readonly VITE_ENVIRONMENT: string
  readonly VITE_TEST_API_ORIGIN: string
  readonly VITE_PRODUCTION_API_ORIGIN: string
  readonly VITE_PREVIEW_API_ORIGIN: string
  readonly VITE_TEST_H5_URL: string
  readonly VITE_PRODUCTION_H5_URL: string
  readonly VITE_TEST_ACTIVITY_H5_URL: string
  readonly VITE_PRODUCTION_ACTIVITY_H5_URL: string
  readonly VITE_API_SECRET: string
  readonly VITE_TAKEOUT_MINI_PROGRAM: string
  readonly VITE_MINI_PROGRAM_ORIGIN_IDS: string
  readonly VITE_STATIC_HOST: string
  readonly VITE_IMAGE_HOST: string
  readonly VITE_SITE_ID: string
  readonly VITE_SITE_PAGE_ID: string
  readonly VITE_SITE_ACTIVITY_PAGE_ID: string
  readonly VITE_JD_TAKEOUT_URL: string
  readonly VITE_JD_TAKEOUT_ACTIVITY_URLS: string
  readonly VITE_DINE_AND_DASH_LOGO: string
  readonly VITE_COMPARISON_RULES_PAGE: string
  readonly VITE_TAOBAO_HOSTS: string
  readonly VITE_JD_DOMAIN: string
  readonly VITE_MORE_LINK_HOSTS: string
  readonly VITE_TAOBAO_APP_KEY: string
  readonly VITE_APP_LOGO_URL: string
  readonly VITE_TAOBAO_AUTH_HELP_URL: string
  readonly VITE_AUTH_GUIDE_PAGES: string
  readonly VITE_TAOBAO_TUTORIAL_VIDEO: string
  readonly VITE_FILING_NUMBER: string
  readonly VITE_FILING_SITE: string
  readonly VITE_TRUSTED_WEB_SITES: string
  readonly VITE_IDENTITY_CHECK_SITES: string
  readonly VITE_PASSWORD_SMS_TYPE: string
  readonly VITE_PC_CONVERSION_HOST: string
  readonly VITE_UPDATE_PUBLIC_KEY: string
  readonly VITE_CAPTCHA_SCRIPT_URL: string
  readonly VITE_CAPTCHA_PREFIX: string
  readonly VITE_CAPTCHA_SCENE_ID: string
  readonly VITE_APP_IDENTIFIER: string
  readonly VITE_USER_AGREEMENT_PAGE: string
  readonly VITE_PRIVACY_POLICY_PAGE: string
  readonly VITE_PROMOTION_RULES_PAGE: string
  readonly VITE_COOPERATION_PAGE: string
  readonly VITE_COMPANY_PAGE: string
  readonly VITE_OFFICIAL_ACCOUNT_QR_CODE: string
  readonly VITE_WECHAT_SERVICE_CORP_ID: string
  readonly VITE_WECHAT_SERVICE_URL: string
}
