/** One contest server that the drawer offers. */
export interface ServerEntry {
  label: string
  domain: string
}

function required(name: string, value: string | undefined): string {
  if (!value) throw new Error(`The setting ${name} is missing from this build (see .env.example)`)
  return value
}

/** Paths follow an address. Without its last slash, "/" is one too: the app's own server. */
export const withoutSlash = (address = '') => address.replace(/\/+$/, '')

function serverList(): ServerEntry[] {
  const further = JSON.parse(import.meta.env.APP_SERVERS || '[]') as ServerEntry[]
  return [
    { label: '互联网', domain: settings.competitionDomain },
    ...further.map(({ label, domain }) => ({ label, domain: withoutSlash(domain) })),
  ]
}

/**
 * The constants of this build. `.env.example` explains each one. They are named in full: `import.meta.env`
 * as a whole would take along whatever else has such a name on the machine that builds.
 */
export const settings = {
  version: import.meta.env.APP_VERSION ?? '',
  title: import.meta.env.APP_TITLE ?? '',
  shortName: import.meta.env.APP_SHORT_NAME ?? '',
  font: import.meta.env.APP_FONT || 'appRegular',
  competitionDomain: withoutSlash(import.meta.env.APP_COMPETITION_DOMAIN),
  competitionApi: import.meta.env.APP_API_COMPETITION || '/api',
  websocketPath: import.meta.env.APP_WEBSOCKET_URL || '/ws',
  cosDomain: import.meta.env.APP_COS_DOMAIN ?? '',
  termsUrl: withoutSlash(import.meta.env.APP_TERMS_URL || import.meta.env.APP_COMPETITION_DOMAIN),
  agreementUrl: import.meta.env.APP_AGREEMENT_URL ?? '',
  operator: {
    name: import.meta.env.APP_OPERATOR ?? '',
    phone: import.meta.env.APP_OPERATOR_PHONE ?? '',
    email: import.meta.env.APP_OPERATOR_EMAIL ?? '',
    address: import.meta.env.APP_OPERATOR_ADDRESS ?? '',
  },
  privacyUpdated: import.meta.env.APP_PRIVACY_UPDATED ?? '',
  privacyEffective: import.meta.env.APP_PRIVACY_EFFECTIVE ?? '',
  get servers() {
    return serverList()
  },
  get sm4Key() {
    return required('APP_SM4_KEY', import.meta.env.APP_SM4_KEY)
  },
  get accountKey() {
    return required('APP_ACCOUNT_KEY', import.meta.env.APP_ACCOUNT_KEY)
  },
}

const server = (name: string, address: string | undefined) => withoutSlash(required(name, address))

/** The server that students and teachers share. */
export const schoolApi = () =>
  server('APP_BASE_API_STUD_TCR', import.meta.env.APP_BASE_API_STUD_TCR)
export const classroomApi = () => server('APP_BASE_API', import.meta.env.APP_BASE_API)
/** Takes the questions that teachers set. */
export const questionApi = () => server('APP_BASE_API_1', import.meta.env.APP_BASE_API_1)
export const drillApi = () => server('APP_BASE_API_3', import.meta.env.APP_BASE_API_3)
export const levelSetApi = () => server('APP_BASE_API_4', import.meta.env.APP_BASE_API_4)
