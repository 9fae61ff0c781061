/**
 * Settings of the build. Each can be given as an environment variable when the app is built; the values
 * here serve the sandbox, which answers on the app's own address.
 */
// Browser tests read the settings as well, and they aren't built.
const env = (import.meta.env ?? {}) as Record<string, string | undefined>
const here = typeof location === 'undefined' ? '' : location.origin

const serviceMember = (id: number, account_no: string, name: string) => ({
  id,
  account_no,
  name,
  head_portrait: `/static/portrait/${id}.svg`,
  mobile: '',
})

export const settings = {
  /** Of this release; the phone packages carry the same. Every release has a higher code than the one before. */
  version: { name: '1.0.743', code: 10743 },

  /** Base address of the service API, without a final slash. */
  serviceUrl: env.VITE_SERVICE_URL ?? '',
  /** 1 for the production service; share cards choose their mini program by it. */
  serviceType: Number(env.VITE_SERVICE_TYPE ?? 1),
  /** Host of the agreements. */
  staticHost: env.VITE_STATIC_HOST ?? here,
  /** Host of the app's published pictures, sounds and version file. */
  pictureHost: env.VITE_PICTURE_HOST ?? here,
  /** Base address of the app's web build, under which shared and hosted pages open. */
  webBase: env.VITE_WEB_BASE ?? here,
  /** The same for the codes on match posters, which belong to the finance side. */
  financeWebBase: env.VITE_FINANCE_WEB_BASE ?? env.VITE_WEB_BASE ?? here,
  /** Where the app may run that hosts pages of this build: here, or in the phone packages. */
  appOrigins: [here, ...(env.VITE_APP_ORIGINS ?? 'https://localhost capacitor://localhost').split(' ')],
  /** Where brokers answer private messages, on a computer. */
  messageConsole: env.VITE_MESSAGE_CONSOLE ?? `${here}/website/tools/console/cs/login`,

  /** Shared with the web host and the service. The hyphen stands last: Base64 never contains it. */
  scramblerAlphabet:
    env.VITE_SCRAMBLER_ALPHABET ?? 'QmZ3xLr7BvT0ckHs+YwE5uJdRg9NaPi1OfXt4eKbWj8MoCzUq2hIyS6nFlVpGDA=-',
  scramblerKey: env.VITE_SCRAMBLER_KEY ?? 'halvoraapp_sharelinks_contextkeys',
  /** Passwords travel as Base64 of the password and this suffix. */
  passwordSuffix: env.VITE_PASSWORD_SUFFIX ?? ',hvr',

  /** "sandbox" or "service": which messaging client carries the team conversations. */
  messagingKind: env.VITE_MESSAGING ?? 'sandbox',
  /** "sandbox"; "phone" for the phone packages once they hold the push service's keys; "none". */
  pushKind: env.VITE_PUSH ?? 'sandbox',
  messagingAppKey: env.VITE_MESSAGING_APP_KEY ?? '00000000000000000000000000000000',

  /** The one broker whom the customer service answers, and the team they talk in. Messaging accounts. */
  customerService: {
    tid: env.VITE_SERVICE_TEAM ?? 'customer-service',
    members: {
      [env.VITE_SERVICE_BROKER ?? 'a10001']: serviceMember(1, 'A10001', '林晓峰'),
      [env.VITE_SERVICE_ACCOUNT ?? 'a10006']: serviceMember(6, 'A10006', '客服'),
    },
  },

  /** Of the map's web service. Without one the app knows a few fixed places. */
  mapKey: env.VITE_MAP_KEY ?? '',

  /** Whom the privacy policy names for questions about personal information. */
  privacyContact: {
    mail: env.VITE_PRIVACY_MAIL ?? 'privacy@halvora.example',
    phone: env.VITE_PRIVACY_PHONE ?? '400-820-6060',
  },

  /** Outside pages that the home's tools open. */
  toolPages: {
    propertyCheck: env.VITE_TOOL_PROPERTY_CHECK ?? `${here}/website/tools/property-check`,
    taxStatus: env.VITE_TOOL_TAX_STATUS ?? `${here}/website/tools/tax-status`,
    notary: env.VITE_TOOL_NOTARY ?? `${here}/website/tools/notary`,
    enforcement: env.VITE_TOOL_ENFORCEMENT ?? `${here}/website/tools/enforcement`,
    credit: env.VITE_TOOL_CREDIT ?? `${here}/website/tools/credit`,
    housePrice: env.VITE_TOOL_HOUSE_PRICE ?? `${here}/website/tools/house-price`,
    company: env.VITE_TOOL_COMPANY ?? `${here}/website/tools/company`,
    calculator: env.VITE_TOOL_CALCULATOR ?? `${here}/website/tools/calculator`,
  },

  /** Where a visitor releases a phone number outside WeChat, which has a button of its own for it. */
  phoneRelease: env.VITE_PHONE_RELEASE ?? `${here}/website/wechat/phone`,
  miniPrograms: {
    production: env.VITE_MINI_PROGRAM ?? '',
    other: env.VITE_MINI_PROGRAM_TEST ?? '',
  },
}

/** Addresses of the two agreements that every sign-in page links to. */
export const agreements = {
  service: `${settings.staticHost}/website/agreements/giveService.html`,
  privacy: `${settings.staticHost}/static/app/appys.html`,
}
