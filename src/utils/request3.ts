import { createHttpClient, type ClientRules } from './httpClient'

const rules: ClientRules = {
  timeout: 300_000,
  successCode: '0',
  describeStatus: (status, text) => (status === 401 ? '' : (text ?? '服务器异常')),
  showsLostConnection: false,
}

/** The client of the contest server. */
export const request3 = createHttpClient(rules)

const guestClient = createHttpClient({
  ...rules,
  describeStatus: (_, text) => text ?? '服务器异常',
})

/** The same for the holder of a link, whose token serves these calls only. */
export const guestRequest3 =
  (ownToken: string): typeof guestClient =>
  (call) =>
    guestClient({ ...call, ownToken })
