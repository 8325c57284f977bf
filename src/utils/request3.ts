import { createHttpClient } from './httpClient'

/** The client of the contest server. */
export const request3 = createHttpClient({
  timeout: 300_000,
  successCode: '0',
  describeStatus: (status, text) => (status === 401 ? '' : (text ?? '服务器异常')),
  tellsFailures: false,
})
