// @vitest-environment node
import { request } from 'node:http'
import { Client } from '@stomp/stompjs'
import SockJS from 'sockjs-client'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { encryptECB } from '../src/utils/sm4'
import { startSandbox } from './service'

let service: Awaited<ReturnType<typeof startSandbox>>

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  service = await startSandbox({ port: 0 })
})
afterEach(() => service.stop())

async function call(address: string, { body, token }: { body?: unknown; token?: string } = {}) {
  const [method, path] = address.split(' ')
  const reply = await fetch(service.url + path, {
    method,
    headers: token ? { Authorization: `Bearer ${token}` } : {},
    body: typeof body === 'string' ? body : JSON.stringify(body),
  })
  const text = await reply.text()
  return { status: reply.status, headers: reply.headers, ...(text ? JSON.parse(text) : {}) }
}

const LOOKUP = 'POST /api/user/getAccountByLoginNameAndPassword/open'
const SIGN_IN = 'POST /api/auth/app/login'
const CHANGE_PASSWORD = 'POST /api/tqaUser/changeInitialPassword/open'

const password = encryptECB('123456')
const others = { roleId: 6, deviceCode: 'tablet' }

async function signIn(loginName: string, plainPassword = '123456') {
  const body = { loginName, password: encryptECB(plainPassword), others }
  const reply = await call(SIGN_IN, { body })
  return { ...reply, token: reply.headers.get('authorization')?.replace('Bearer ', '') }
}

describe('signing in', () => {
  it('leads from the phone number to the player, until the player signs out', async () => {
    const { body: found } = await call(LOOKUP, { body: { loginName: '13800000001', password } })
    expect(found).toHaveLength(2)
    const { token, body } = await signIn(found[1].loginName)
    const player = await call('GET /api/user/getInfo', { token })
    expect(player.body).toMatchObject({ id: found[1].id, userName: '林小满' })
    const area = await call(`GET /api/competitionArea/${body.others.areaId}`, { token })
    expect(area.body).toMatchObject({ id: body.others.areaId })

    await call('POST /api/auth/logout', { token })
    expect(await call('GET /api/user/getInfo', { token })).toMatchObject({ status: 401 })
  })

  it.each([
    [LOOKUP, { loginName: '13800000001', password: encryptECB('654321') }, 200, '账号或密码错误'],
    [SIGN_IN, { loginName: 'HT1001', password: encryptECB(''), others }, 200, '账号或密码错误'],
    [SIGN_IN, { loginName: 'HT1006', password, others }, 200, '账号已停用'],
    [
      SIGN_IN,
      { loginName: 'HT1001', password, others: { ...others, roleId: 5 } },
      200,
      '该账号不是选手账号',
    ],
    ['POST /api/auth/localDevice/login', { deviceCode: 'unknown' }, 200, '该设备尚未分配选手'],
    ['POST /api/tqaUser/updateSetting', {}, 401, '登录已失效，请重新登录'],
    ['POST /api/competitionPlayer/dance', {}, 200, '该接口尚未开放'],
    [SIGN_IN, '{"loginName":', 400, '请求的内容不是有效的 JSON'],
    [SIGN_IN, { loginName: 'HT1001' }, 400, '请求缺少参数：password'],
    [SIGN_IN, { loginName: 'x'.repeat(2_000_000) }, 413, '请求的内容过大'],
  ])('%s is refused: %#', async (address, body, status, msg) => {
    const reply = await call(address, { body })
    expect(reply).toMatchObject({ status, msg })
    expect(reply.code).not.toBe('0')
    expect(reply.headers.has('authorization')).toBe(false)
  })

  it('takes a first password with the code that this phone got for this organiser', async () => {
    const phone = '13800000003'
    const { body: found } = await call(LOOKUP, { body: { loginName: phone, password } })
    const { id, committeeId } = found[0]
    expect(found[0].changeInitialPassword).toBe(true)
    await call(`GET /api/sms/sendSms/open?phone=${phone}&committeeId=${committeeId}`)
    const { [phone]: smsCode } = await call('GET /sandbox/sms')
    expect(smsCode).toMatch(/^\d{6}$/)

    const chosen = encryptECB('苹果 2024')
    const form = { id, phone, committeeId, smsCode, password: chosen, newPassword: chosen }
    const refused = [{ smsCode: '0' }, { committeeId: found[1].committeeId }, { id: 1001 }]
    for (const fields of refused) {
      expect((await call(CHANGE_PASSWORD, { body: { ...form, ...fields } })).code).not.toBe('0')
    }
    expect((await call(CHANGE_PASSWORD, { body: form })).code).toBe('0')
    expect((await call(CHANGE_PASSWORD, { body: form })).code).not.toBe('0')
    expect((await signIn(found[1].loginName)).code).not.toBe('0')
    expect((await signIn(found[1].loginName, '苹果 2024')).code).toBe('0')
  })
})

it('saves the settings of the player who is signed in, and keeps a password left empty', async () => {
  const { token } = await signIn('QH1003')
  const save = (fields: object) => {
    const form = { id: 1003, password: '', newPassword: '', language: 'zh_CN', keyboardLayout: 2 }
    return call('POST /api/tqaUser/updateSetting', { token, body: { ...form, ...fields } })
  }
  expect((await save({})).code).toBe('0')
  expect((await call('GET /api/user/getInfo', { token })).body.keyboardLayout).toBe(2)
  expect((await signIn('QH1003')).code).toBe('0')
  expect((await save({ id: 1001 })).code).not.toBe('0')
  expect((await save({ password })).code).not.toBe('0')
})

it('answers several file lists in one exchange, and serves the files', async () => {
  const list = (key: number, objectType: number) => ({
    url: `/file/local/${key}/open`,
    key,
    params: { orgCode: '-1', objectType },
  })
  const { body } = await call('POST /api/common/merge/open', {
    body: [list(21, 1), list(22, 1), list(1003, 11), list(1004, 11)],
  })
  expect(body[1004]).toMatchObject({ code: '0', body: [] })
  for (const id of [21, 22, 1003]) {
    const picture = await fetch(service.url + body[id].body[0].uri)
    expect(picture.headers.get('content-type')).toBe('image/svg+xml')
  }
})

it('lets pages of another origin call and read the token, but not use the controls', async () => {
  const ask = (path: string) =>
    fetch(service.url + path, {
      method: 'OPTIONS',
      headers: { Origin: 'http://hall.test', 'Access-Control-Request-Method': 'POST' },
    })
  const { status, headers } = await ask('/api/auth/app/login')
  expect(status).toBe(204)
  expect(headers.get('access-control-allow-origin')).toBe('http://hall.test')
  expect(headers.get('access-control-allow-headers')).toContain('Authorization')
  expect(headers.get('access-control-expose-headers')).toBe('Authorization')
  expect((await ask('/sandbox/orders')).headers.has('access-control-allow-origin')).toBe(false)
})

it.each(['/files/..%2f..%2fpackage.json', '/files/%2e%2e/world.ts', '/files/..%5cworld.ts'])(
  'keeps to its folders: %s',
  async (path) => {
    // fetch would tidy the path up.
    const status = await new Promise((resolve) => {
      request({ port: service.port, path }, (reply) => resolve(reply.statusCode)).end()
    })
    expect(status).toBe(404)
  },
)

it('fails as often as it is told, and remembers what arrived', async () => {
  const { token } = await signIn('HT1001')
  await call('DELETE /sandbox/requests')
  await call('POST /sandbox/faults', {
    body: [
      { path: '/api/user', times: 1, status: 500, body: {} },
      { path: '/api/user', times: 1, envelope: { code: 50012, msg: '已登出' } },
      { path: '/api/auth/logout', times: 1, drop: 'before' },
      { path: '/api/auth/logout', times: 1, drop: 'after' },
    ],
  })
  const info = () => call('GET /api/user/getInfo', { token })
  const logout = () => call('POST /api/auth/logout', { token })
  expect(await info()).toMatchObject({ status: 500 })
  expect(await info()).toMatchObject({ status: 200, code: 50012 })
  await expect(logout()).rejects.toThrow()
  expect(await info()).toMatchObject({ status: 200, code: '0' })
  await expect(logout()).rejects.toThrow()
  expect(await info()).toMatchObject({ status: 401 })

  const arrived = await (await fetch(`${service.url}/sandbox/requests`)).json()
  expect(arrived.map(({ user }: { user?: number }) => user)).toEqual([
    ...Array(5).fill(1001),
    undefined,
  ])
})

it('does what it is asked behind a gateway that has given up', async () => {
  const { token } = await signIn('HT1001')
  await call('POST /sandbox/faults', {
    body: { path: '/api/auth/logout', times: 1, status: 504, actsAfter: 1 },
  })
  expect(await call('POST /api/auth/logout', { token })).toMatchObject({ status: 504 })
  await expect.poll(() => call('GET /api/user/getInfo', { token })).toMatchObject({ status: 401 })
})

it('stumbles in turn', async () => {
  const body = [500, 429].map((status) => ({ path: '/api/user', isInTurn: true, status }))
  await call('POST /sandbox/faults', { body })
  const statuses: number[] = []
  for (let calls = 0; calls < 4; calls++) {
    statuses.push((await call('GET /api/user/getInfo')).status)
  }
  expect(statuses).toEqual([500, 429, 500, 429])
})

describe('the command channel', () => {
  const order = (text: string) =>
    call('POST /sandbox/orders', {
      body: { deviceCode: 'tablet', body: text, loginName: 'QH1003' },
    })

  it.each(['websocket', 'xhr-streaming', 'xhr-polling'])(
    'brings orders by %s, also after a restart',
    async (transport) => {
      const received: string[] = []
      const device = new Client({
        webSocketFactory: () => new SockJS(`${service.url}/ws`, null, { transports: [transport] }),
        reconnectDelay: 50,
        onConnect: () =>
          device.subscribe('/competition/autologin/tablet', ({ body }) => received.push(body)),
      })
      device.activate()
      const listening = () =>
        vi.waitFor(async () => expect((await order('在吗？')).devices).toBe(1), { timeout: 4000 })

      await listening()
      await service.stop()
      service = await startSandbox({ port: service.port })
      await listening()

      await order('{"command":"login","who":"周子航"}')
      await vi.waitFor(() => expect(received.at(-1)).toBe('{"command":"login","who":"周子航"}'))
      const reply = await call('POST /api/auth/localDevice/login', {
        body: { deviceCode: 'tablet' },
      })
      expect(reply.body).toMatchObject({ userNo: 1003 })

      await device.deactivate()
      await vi.waitFor(async () =>
        expect(await (await fetch(`${service.url}/sandbox/subscriptions`)).json()).toEqual([]),
      )
    },
  )
})
