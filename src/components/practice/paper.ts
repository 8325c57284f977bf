import { ref, toValue, type MaybeRefOrGetter } from 'vue'
import { TIME_LIMIT } from '@/utils/contestFormat'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { host, type AppStore, type ContestRecord } from '@/utils/host'

/**
 * What an exercise is part of: the paper of a contest or a training. In the student and teacher
 * apps the exercise is its own paper. Templates follow every value.
 */
export interface Paper {
  /** For the header. */
  readonly name: string
  /** Whether a contest schedule runs: then answers are posted, and there is no way back. */
  readonly isScheduled: boolean
  /** Seconds that are left, 0 at the end; none where the exercise has no limit. */
  readonly limit: number | undefined
  /** The count in seconds from which the exercise's clock starts. */
  readonly startTime: number
  /** Questions answered so far. */
  readonly answered: number
  /** Their share in percent; none where the number of questions is open. */
  readonly progress: number | undefined
  /** Lives left in the exercise, where some were lost before play resumed. */
  readonly lives: number | undefined
  /** Keeps the clock's count, second by second. */
  keepTime(seconds: number): void
  keepLives(left: number): void
  /** The device may close a page while it is hidden. */
  noteSight(isHidden: boolean): void
  /** Counts a question as answered. */
  countAnswer(): void
}

const toSeconds = (minutes: number) => Math.round(minutes * 60)

const share = (answered: number, total: number) =>
  total > 0 ? Math.min(Math.ceil((answered * 100) / total), 100) : 0

/** The store may put another record in place of the present one. */
function contestPaper(
  store: AppStore,
  record: () => ContestRecord,
  { id = '', qa }: CalcOptions,
  questionIndex: MaybeRefOrGetter<number>,
  questionTime: () => number,
): Paper {
  const isTimed = () => record().pattern === TIME_LIMIT
  /** A record may come without the number, or with 0. */
  const current = () => record().currentQuNumber || 1
  const isScheduled = () => record().scheduleId !== ''

  return {
    get name() {
      return record().competitionName
    },
    get isScheduled() {
      return isScheduled()
    },
    get limit() {
      return isTimed() ? toSeconds(record().remainDuration) : undefined
    },
    get startTime() {
      return record().gameTime
    },
    get answered() {
      return current() - 1
    },
    get progress() {
      return isTimed() ? undefined : share(current() - 1, record().totalQuNumber)
    },
    get lives() {
      const { lives } = record()
      return lives?.exercise === id ? lives.left : undefined
    },
    keepTime(gameTime) {
      store.KEEP_TIME?.({ gameTime, questionTime: questionTime() })
    },
    keepLives(left) {
      // A training begins anew.
      if (!isScheduled()) return
      const unasked = left > 0 ? 0 : qa.questions.length - toValue(questionIndex) - 1
      store.KEEP_LIVES?.({ exercise: id, left }, unasked)
    },
    noteSight(isHidden) {
      store.NOTE_SIGHT?.(isHidden)
    },
    countAnswer() {
      const hasNext = current() < record().totalQuNumber
      store.SET_CURRENTQUNUMBER?.(current() + (hasNext ? 1 : 0))
    },
  }
}

function ownPaper(
  { title, data, qa }: CalcOptions,
  questionIndex: MaybeRefOrGetter<number>,
): Paper {
  const isTimed = data.gameType !== 'practice' && Boolean(data.duration)
  const used = ref(0)

  return {
    name: title,
    isScheduled: false,
    get limit() {
      return isTimed ? Math.max(toSeconds(Number(data.duration)) - used.value, 0) : undefined
    },
    startTime: 0,
    lives: undefined,
    get answered() {
      return toValue(questionIndex)
    },
    get progress() {
      return share(toValue(questionIndex), qa.questions.length)
    },
    keepTime(seconds) {
      used.value = seconds
    },
    keepLives() {},
    noteSight() {},
    countAnswer() {},
  }
}

/**
 * The paper that an exercise belongs to. `questionIndex` is the question being answered,
 * `questionTime` the seconds for which it has been open.
 */
export function usePaper(
  exercise: CalcOptions,
  questionIndex: MaybeRefOrGetter<number> = 0,
  questionTime = () => 0,
): Paper {
  const { frontEnd, store } = host()
  const record = frontEnd.isContest && store.competitionStatus
  return record
    ? contestPaper(
        store,
        () => store.competitionStatus ?? record,
        exercise,
        questionIndex,
        questionTime,
      )
    : ownPaper(exercise, questionIndex)
}
