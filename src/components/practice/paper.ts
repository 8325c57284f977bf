import { toValue, type MaybeRefOrGetter } from 'vue'
import { TIME_LIMIT } from '@/utils/contestFormat'
import type { CalcOptions } from '@/utils/exercise/calcOptions'
import { useAppStore, type AppStore, type ContestRecord } from '@/utils/host'

/**
 * What an exercise is part of: the paper of a contest or a training. In the student and teacher
 * apps the exercise is its own paper. Templates follow every value.
 */
export interface Paper {
  /** For the header. */
  readonly name: string
  /** Whether a contest schedule runs: then answers are posted, and there is no way back. */
  readonly isScheduled: boolean
  /** Seconds that the exercise may still take, 0 when none is left; none where it has no limit. */
  readonly limit: number | undefined
  /** The count in seconds from which the exercise's clock starts. */
  readonly startTime: number
  /** Questions answered so far. */
  readonly answered: number
  /** Their share in percent; none where the number of questions is open. */
  readonly progress: number | undefined
  /** Keeps the clock's count, second by second. */
  keepTime(seconds: number): void
  /** Takes the minutes of a finished exercise from the paper's time. */
  calcRemainDuration(minutes: number): void
  /** Counts a question as answered. */
  countAnswer(): void
}

const toSeconds = (minutes: number) => Math.round(minutes * 60)

const share = (answered: number, total: number) =>
  total > 0 ? Math.min(Math.ceil((answered * 100) / total), 100) : 0

/** The store may put another record in place of the present one. */
function contestPaper(store: AppStore, record: () => ContestRecord): Paper {
  const isTimed = () => record().pattern === TIME_LIMIT
  /** A record may come without the number, or with 0. */
  const current = () => record().currentQuNumber || 1

  return {
    get name() {
      return record().competitionName
    },
    get isScheduled() {
      return record().scheduleId !== ''
    },
    get limit() {
      return isTimed() ? toSeconds(record().remainDuration) : undefined
    },
    get startTime() {
      return isTimed() ? 0 : record().gameTime
    },
    get answered() {
      return current() - 1
    },
    get progress() {
      return isTimed() ? undefined : share(current() - 1, record().totalQuNumber)
    },
    keepTime(seconds) {
      if (!isTimed()) store.SET_GAMETIME?.(seconds)
    },
    calcRemainDuration(minutes) {
      if (isTimed()) store.SET_REMAIN_DURATION?.(Math.max(record().remainDuration - minutes, 0))
    },
    countAnswer() {
      const next = current() + 1
      if (next <= record().totalQuNumber) store.SET_CURRENTQUNUMBER?.(next)
    },
  }
}

function ownPaper(
  { title, data, qa }: CalcOptions,
  questionIndex: MaybeRefOrGetter<number>,
): Paper {
  const isTimed = data.gameType !== 'practice' && Boolean(data.duration)

  return {
    name: title,
    isScheduled: false,
    limit: isTimed ? toSeconds(Number(data.duration)) : undefined,
    startTime: 0,
    get answered() {
      return toValue(questionIndex)
    },
    get progress() {
      return share(toValue(questionIndex), qa.questions.length)
    },
    keepTime() {},
    calcRemainDuration() {},
    countAnswer() {},
  }
}

/** The paper that an exercise belongs to; `questionIndex` is the question being answered. */
export function usePaper(
  exercise: CalcOptions,
  questionIndex: MaybeRefOrGetter<number> = 0,
): Paper {
  const store = useAppStore()
  const record = store.competitionStatus
  return record
    ? contestPaper(store, () => store.competitionStatus ?? record)
    : ownPaper(exercise, questionIndex)
}
