import { createHttpClient } from './httpClient'

/** Reply envelope of all servers but the contest server; `code` is the number 0 on success. */
export interface ApiReply<Data = unknown> {
  code: number
  data: Data
  msg?: string
  message?: string
  /** Of a sign-in: the token in the reply's header, empty without one. */
  token?: string
}

/** The client of the student, teacher, classroom and question servers. Addresses are absolute. */
export const request = createHttpClient({
  timeout: 50_000,
  successCode: 0,
  describeStatus(status, text) {
    if (status === 401) return '401：未授权，请登录'
    return (status < 500 && text) || '与服务器断开连接'
  },
  showsLostConnection: true,
})
