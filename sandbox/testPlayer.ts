interface Envelope<Body> {
  code: string
  body: Body
  msg?: string
}

/** The calls of a service under test, by method and path. */
export const caller =
  (url: string, headers: HeadersInit = {}) =>
  async <Reply>(address: string, body?: unknown): Promise<Reply> => {
    const [method, path] = address.split(' ')
    const reply = await fetch(url + path, { method, headers, body: JSON.stringify(body) })
    return JSON.parse((await reply.text()) || 'null') as Reply
  }

/** Signs a player in, at a device of its own, and calls the contest server in its name. */
export async function signInAs(url: string, loginName: string) {
  const deviceCode = loginName
  await caller(url)('POST /sandbox/orders', { deviceCode, loginName, body: '' })
  const { headers } = await fetch(`${url}/api/auth/localDevice/login`, {
    method: 'POST',
    body: JSON.stringify({ deviceCode }),
  })
  const call = caller(`${url}/api`, { Authorization: headers.get('authorization') ?? '' })
  return <Body>(address: string, body?: unknown) => call<Envelope<Body>>(address, body)
}
