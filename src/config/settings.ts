/** One contest server that the drawer offers. */
export interface ServerEntry {
  label: string
  domain: string
}

const env = import.meta.env as Record<string, string | undefined>

const optional = (name: string) => env[name] ?? ''

function required(name: string): string {
  const value = env[name]
  if (!value) throw new Error(`The setting ${name} is missing from this build (see .env.example)`)
  return value
}

function serverList(): ServerEntry[] {
  return [
    { label: '互联网', domain: settings.competitionDomain },
    ...(JSON.parse(env.APP_SERVERS || '[]') as ServerEntry[]),
  ]
}

/** The constants of this build. `.env.example` explains each one. */
export const settings = {
  version: optional('APP_VERSION'),
  title: optional('APP_TITLE'),
  shortName: optional('APP_SHORT_NAME'),
  font: env.APP_FONT || 'appRegular',
  competitionDomain: optional('APP_COMPETITION_DOMAIN'),
  competitionApi: optional('APP_API_COMPETITION'),
  websocketPath: optional('APP_WEBSOCKET_URL'),
  cosDomain: optional('APP_COS_DOMAIN'),
  termsUrl: env.APP_TERMS_URL || optional('APP_COMPETITION_DOMAIN'),
  agreementUrl: optional('APP_AGREEMENT_URL'),
  operator: {
    name: optional('APP_OPERATOR'),
    phone: optional('APP_OPERATOR_PHONE'),
    email: optional('APP_OPERATOR_EMAIL'),
    address: optional('APP_OPERATOR_ADDRESS'),
  },
  privacyUpdated: optional('APP_PRIVACY_UPDATED'),
  privacyEffective: optional('APP_PRIVACY_EFFECTIVE'),
  get servers() {
    return serverList()
  },
  get sm4Key() {
    return required('APP_SM4_KEY')
  },
  get accountKey() {
    return required('APP_ACCOUNT_KEY')
  },
  get drillApi() {
    return required('APP_BASE_API_3')
  },
  get levelSetApi() {
    return required('APP_BASE_API_4')
  },
}
