import { expect, it, vi } from 'vitest'
import { newTrainStatus } from '@/store/competition/trainStatus'
import { runInApp } from '@/testing/mountApp'
import { copyText } from '@/utils/clipboard'
import { toast } from '@/utils/toast'
import { useDiagnosticCopy } from './useDiagnosticCopy'

vi.mock('@/utils/clipboard')
vi.mock('@/utils/toast')

const secret = 'never leaves the device'
const waiting = { answer: '7', start: '', end: '', questionId: '1', scheduleId: 88 }

it('copies the whole state in slices, without its secrets and its questions', async () => {
  const { store, result } = runInApp(useDiagnosticCopy, {
    prepare: (store) => {
      store.SET_TOKEN(secret)
      store.SET_PASSWORD(secret)
      store.SET_ACCOUNTLIST({ account: secret, password: secret })
      store.SET_COSCREDENTIALS({
        bucket: '',
        region: '',
        secretId: secret,
        secretKey: secret,
        token: secret,
        startTime: 0,
        expireTime: 0,
      })
      const questions = [{ questionId: 1, content: { list: [secret] } }]
      store.SET_QUESTIONS({ scheduleId: 88, round: '', questions })
      store.SET_TRAINSTATUS(newTrainStatus({ id: 5 }, questions))
      store.SET_TRAINCACHETTS([{ text: secret, options: { speed: 1 }, key: secret }])
      store.SET_TRAIN_ANSWERS([waiting])
      store.SET_COMPETITION_LIST([
        { id: 1, committeeId: 2, loginName: '汉'.repeat(2000), changeInitialPassword: false },
      ])
    },
  })

  const lastToast = () => vi.mocked(toast).mock.lastCall?.[1]
  for (let taps = 0; taps < 9 && lastToast() !== 'copied: over'; taps += 1)
    await result.copyHandle()

  const slices = vi.mocked(copyText).mock.calls.map(([slice]) => slice)
  const text = slices.join('')
  expect(slices.slice(0, -1).every(({ length }) => length === 1000)).toBe(true)
  expect(JSON.parse(text)).toMatchObject({
    competitionList: store.competitionList,
    trainAnswers: [waiting],
  })
  expect(text).not.toMatch(new RegExp(`${secret}|"(token|password|accountList|cosCredentials)"`))
  expect(toast).toHaveBeenCalledWith(
    'success',
    `copied: 1000 / ${text.length}`,
    expect.objectContaining({ duration: 10_000 }),
  )
})
