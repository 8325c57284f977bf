/*
 * Runs the server clients against invented replies: axios calls the adapter given with a call in
 * place of the network, while signing, parsing, envelope checks and failure handling run as they
 * do in the app. The cases then look at how the promise settles, at the stub store's token and at
 * the mocked toast, dialog, reload and sign-in screen. The token is live state: the client reads
 * it when a call is made and again when its reply comes, so some adapters change it in between.
 * `request3` and `request` differ in their success code and in what they tell of HTTP errors.
 */
import { AxiosError, AxiosHeaders, type AxiosAdapter } from 'axios'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { contestTraits } from '@/frontEnds/competition/traits'
import { ask } from './dialogs'
import { provideHost, type AppStore } from './host'
import { noteLeaving } from './leavings'
import { reloadPage } from './page'
import { request } from './request'
import { guestRequest3, request3 } from './request3'
import { ServerFailure } from './serverFailure'
import { toast } from './toast'

vi.mock('./dialogs')
vi.mock('./toast', () => ({ toast: vi.fn() }))
vi.mock('./page', () => ({ reloadPage: vi.fn() }))

/**
 * Both functions must really change `token`, for the client compares it with the header that the
 * call was sent with.
 */
const store = {
  token: '',
  SET_TOKEN: vi.fn((token: string) => {
    store.token = token
  }),
  LOGOUT: vi.fn(() => {
    store.token = ''
  }),
}
const showLogin = vi.fn()

beforeEach(() => {
  // Forgets the recorded calls but keeps the implementations. What the client's module remembers,
  // such as a declined sign-in, lasts from test to test.
  vi.clearAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  store.token = ''
  provideHost({ store: store as unknown as AppStore, frontEnd: contestTraits, showLogin })
})

/** A server that gives one answer, or none. */
const answering =
  (status: number, data?: unknown, headers = {}): AxiosAdapter =>
  async (config) => {
    const response = { status, data, headers: new AxiosHeaders(headers), config, statusText: '' }
    // axios leaves the check of the status to the adapter, so this one has to reject by itself.
    if (status >= 200 && status < 300) return response
    // Status 0 means no reply: the error has no `response`, which the client takes for a lost
    // connection.
    throw new AxiosError('failed', 'X', config, {}, status ? response : undefined)
  }

const shown = () => vi.mocked(toast).mock.calls.map(([, text]) => text)

describe('the envelope', () => {
  // Codes are compared strictly, so '0' and 0 are not interchangeable. The empty reply has no code
  // and fails too.
  it.each([
    ['contest', request3, { code: '0' }, true],
    ['contest', request3, { code: 0 }, false],
    ['other', request, { code: 0 }, true],
    ['other', request, { code: '0' }, false],
    ['other', request, '', false],
  ])('of the %s server: %#', async (_, client, data, succeeds) => {
    const reply = client({ adapter: answering(200, data) })
    if (succeeds) await expect(reply).resolves.toEqual(data)
    else await expect(reply).rejects.toThrow(ServerFailure)
  })

  it.each([request3, request])('keeps every digit of the ids in it', async (client) => {
    const code = client === request3 ? '"0"' : '0'
    // Given as text, so that the client's own parsing runs. The id is above 2^53 - 1 and would be
    // rounded as a number; `round` is short and stays one.
    const text = `{"code":${code},"body":[{"questionId":1234567890123456781,"round":1}]}`
    await expect(client({ adapter: answering(200, text) })).resolves.toMatchObject({
      body: [{ questionId: '1234567890123456781', round: 1 }],
    })
  })

  it('tells a portal that answers for the server from a refusal', async () => {
    // The page is no JSON and stays a string without a `code`, which counts as lost. Any code,
    // such as '9', is an answer.
    const portal = request3({ adapter: answering(200, '<!doctype html>') })
    await expect(portal).rejects.toMatchObject({ isLost: true })
    const refusal = request3({ adapter: answering(200, { code: '9' }) })
    await expect(refusal).rejects.toMatchObject({ isLost: false })
  })

  it('hands a refusal over with its code, and shows it only for the number 1', async () => {
    const refusal = (code: unknown) =>
      request3({ adapter: answering(200, { code, msg: '赛程已结束' }) })
    await expect(refusal('100405')).rejects.toMatchObject({ message: '赛程已结束', code: '100405' })
    // The text '1' rejects like other refusals but shows nothing: the toast hangs on the number.
    await expect(refusal('1')).rejects.toThrow()
    expect(shown()).toEqual([])
    await expect(refusal(1)).rejects.toThrow()
    expect(shown()).toEqual(['赛程已结束'])
  })

  it('offers a fresh sign-in once, however many replies ask for it', async () => {
    vi.mocked(ask).mockResolvedValue(true)
    // The second reply comes while the first one's dialog is still open, and so opens none.
    const calls = [50012, 50014].map((code) => request3({ adapter: answering(200, { code }) }))
    await Promise.allSettled(calls)
    // The calls reject without waiting for the dialog, so the reload may come after they have
    // settled.
    await vi.waitFor(() => expect(reloadPage).toHaveBeenCalledOnce())
    expect(ask).toHaveBeenCalledOnce()
    expect(store.LOGOUT).toHaveBeenCalledOnce()
  })

  it('does not ask at every poll a user who has declined', async () => {
    // The client remembers a declined sign-in by its header, at first an empty one. Without a
    // token the quiet calls would match that and never ask.
    store.token = 'refused'
    vi.mocked(ask).mockResolvedValue(false)
    const call = (isQuiet: boolean) =>
      request3({ adapter: answering(200, { code: 50008 }), isQuiet }).catch(() => {})
    // The first call asks and is declined, the second is quiet and skipped, the third is not quiet
    // and asks again: two dialogs.
    for (const isQuiet of [true, true, false]) await call(isQuiet)
    expect(ask).toHaveBeenCalledTimes(2)
  })
})

it('takes a token only while none is held, and sends it', async () => {
  const sent: unknown[] = []
  const call = (token: string) =>
    request3({
      adapter: (config) => {
        sent.push(config.headers.Authorization)
        return answering(200, { code: '0' }, { authorization: `Bearer ${token}` })(config)
      },
    })
  // Goes out unsigned and fills the empty store, without the prefix. The second reply's token is
  // dropped, as one is held by then.
  await call('first')
  await call('second')
  expect(store.token).toBe('first')
  expect(sent).toEqual([undefined, 'Bearer first'])
})

it('sends a GET to another address only while one to the same has no reply', async () => {
  const sent: unknown[] = []
  let arrive = () => {}
  const get = (params: object, isLate = false) =>
    request({
      url: 'http://server/list',
      params,
      adapter: async (config) => {
        sent.push(config.params)
        if (isLate) await new Promise<void>((resolve) => (arrive = resolve))
        return answering(200, { code: 0 })(config)
      },
    })
  const late = get({ page: 1 }, true)
  await Promise.all([get({ page: 1 }), get({ page: 1 }), get({ page: 2 })])
  // The late adapter has run by now and set `arrive`. Its reply frees the plain address for the
  // last call.
  arrive()
  await late
  await get({ page: 1 })
  const beside = [1, 2].map((number) => ({ page: 1, _: number }))
  expect(sent).toEqual([{ page: 1 }, ...beside, { page: 2 }, { page: 1 }])
})

it('leaves a player signed out when a late reply brings a token', async () => {
  store.token = 'first'
  await request3({
    adapter: (config) => {
      // The store is empty when the reply comes, but the call's header no longer matches it, so
      // the token is not taken.
      store.token = ''
      return answering(200, { code: '0' }, { authorization: 'Bearer first' })(config)
    },
  })
  expect(store.token).toBe('')
})

it('uses the token of a link for its own calls, and leaves the sign-in as it is', async () => {
  const guest = guestRequest3('link')
  const sent = vi.fn()
  const call = (status: number) =>
    guest({
      adapter: (config) => {
        sent(config.headers.Authorization)
        return answering(status, { code: '0' }, { authorization: 'Bearer new' })(config)
      },
    })
  await call(200)
  expect(store.token).toBe('')
  store.token = "the player's"
  // The 401 refuses the link's token, not the player's, so nobody is signed out.
  await expect(call(401)).rejects.toThrow()
  expect(sent.mock.calls).toEqual([['Bearer link'], ['Bearer link']])
  expect(store.token).toBe("the player's")
  expect(showLogin).not.toHaveBeenCalled()
})

describe('a failed exchange', () => {
  it.each([
    [request3, 400, { msg: '缺少参数' }, ['缺少参数']],
    [request3, 403, { msg: 'no' }, ['403：权限不足，无法使用该功能']],
    [request3, 500, { msg: '维护中' }, ['维护中']],
    [request3, 500, undefined, ['服务器异常']],
    [request3, 429, undefined, ['服务器异常']],
    [request3, 401, { msg: '已过期' }, []],
    [request3, 0, undefined, []],
    [request, 500, { msg: '维护中' }, ['与服务器断开连接']],
    [request, 401, undefined, ['401：未授权，请登录']],
    [request, 413, { msg: '文件过大' }, ['文件过大']],
    [request, 0, undefined, ['网络连接失败，请稍后再试']],
  ])('tells the user what is due: %#', async (client, status, data, texts) => {
    // Without a held token a 401 would count as past and lead to no sign-in screen.
    store.token = 'held'
    // A lost connection keeps its message even where no toast shows it. A 401 counts as told
    // without a toast, since the sign-in screen appears.
    await expect(client({ adapter: answering(status, data) })).rejects.toMatchObject({
      message: texts[0] ?? (status === 0 ? '网络连接失败，请稍后再试' : ''),
      told: texts.length > 0 || status === 401,
      isLost: [0, 429, 500].includes(status),
    })
    expect(shown()).toEqual(texts)
    expect(showLogin).toHaveBeenCalledTimes(status === 401 ? 1 : 0)
    expect(store.LOGOUT).toHaveBeenCalledTimes(status === 401 ? 1 : 0)
  })

  it.each([
    [answering(500, { msg: '维护中' }), '维护中'],
    [answering(429), '服务器异常'],
    [answering(200, { code: 1, msg: '请稍后再试' }), '请稍后再试'],
    [answering(0), '网络连接失败，请稍后再试'],
  ])('of a quiet call is left to the caller: %#', async (adapter, message) => {
    const failure = request3({ adapter, isQuiet: true })
    await expect(failure).rejects.toMatchObject({ message, told: false })
    expect(shown()).toEqual([])
  })

  it('neither signs out nor bothers anybody who has signed in since the call', async () => {
    store.token = 'first'
    const late = request({
      adapter: (config) => {
        // The 401 now concerns a sign-in that has been replaced. It still counts as told, so that
        // the caller stays silent too.
        store.token = 'second'
        return answering(401)(config)
      },
    })
    await expect(late).rejects.toMatchObject({ told: true })
    expect(store.token).toBe('second')
    expect(showLogin).not.toHaveBeenCalled()
    expect(shown()).toEqual([])
  })

  it('leaves alone whoever stands there when a closing screen calls after the sign-out', async () => {
    await expect(request({ adapter: answering(401) })).rejects.toMatchObject({ told: true })
    expect(shown()).toEqual([])
    // The next one may be signing in.
    expect(store.LOGOUT).not.toHaveBeenCalled()
  })

  it('leaves it to the form to tell of a refused sign-in', async () => {
    const signIn = request({ adapter: answering(401), isSignIn: true, isQuiet: true })
    await expect(signIn).rejects.toMatchObject({ message: '401：未授权，请登录', told: false })
    expect(showLogin).not.toHaveBeenCalled()
  })

  it('says nothing of a call that was ended', async () => {
    // The signal is aborted beforehand, so axios rejects before anything is sent.
    const ended = request({ url: 'http://server/', signal: AbortSignal.abort() })
    await expect(ended).rejects.toMatchObject({ told: true, isLost: true })
    expect(shown()).toEqual([])
  })

  it.each([
    ['a lost connection', answering(0)],
    ['a refusal', answering(200, { code: 1, msg: '作业已删除' })],
  ])(
    'leaves it to the caller to tell of %s once a user has stopped waiting',
    async (_, adapter) => {
      const call = request({ adapter })
      // The call has noted the count of leavings when it was made; raising it before the reply
      // hands the telling to the caller. The next call notes the new count and is shown again.
      noteLeaving()
      await expect(call).rejects.toMatchObject({ told: false })
      expect(shown()).toEqual([])
      await expect(request({ adapter })).rejects.toMatchObject({ told: true })
      expect(shown()).toHaveLength(1)
    },
  )

  it('carries no token and no body to the console', async () => {
    store.token = 'secret-token'
    const failure = request({ data: { password: 'secret' }, adapter: answering(500) })
    const error: unknown = await failure.catch((reason: unknown) => reason)
    // Token and password both contain this word, so one check covers the two.
    expect(JSON.stringify([error, vi.mocked(console.error).mock.calls])).not.toContain('secret')
  })
})
