import { createHttpClient, type ClientRules } from './httpClient'

const rules: ClientRules = {
  timeout: 300_000,
  successCode: '0',
  describeStatus: (status, text) => (status === 401 ? '' : (text ?? '服务器异常')),
  showsLostConnection: false,
}

/** The client of the contest server. */
export const request3 = createHttpClient(rules)

/** The same for the holder of a link, whose token serves these calls only. */
export const guestRequest3 = (guestToken: string) =>
  createHttpClient({
    ...rules,
    guestToken,
    describeStatus: (_, text) => text ?? '服务器异常',
  })
