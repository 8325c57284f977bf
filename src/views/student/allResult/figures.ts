import { sumBy } from 'es-toolkit'
import type { SubHomework } from '@/api/schoolTypes'
import type { StudentHomeworkDetail } from '@/api/student/types'
import type { RateItem } from '@/components/results/drawRates'
import type { ExerciseConfig, ExerciseMode } from '@/questions/types/exerciseConfig'
import { modeLabel, type CalcType } from '@/questions/types/calcTypes'
import { endDay } from '@/utils/dateTime'
import { ownEntry } from '@/utils/ownEntry'
import { countsOf, doneDay, lastSubmission, percent } from '@/utils/results'
import { isOral, playable, titlePieces } from '../homework/tasks'

type Params = Record<string, unknown>

const textOf = (value: unknown) => (typeof value === 'string' ? value : '')
const levelOf = ({ level }: Params) => (typeof level === 'number' ? `${level}级` : '')

/** What the older kinds of exercises are called in a chart: their titles say less than their settings. */
const names: Partial<Record<ExerciseMode, { name: string; detail: (params: Params) => string }>> = {
  settopic: { name: '综合出题', detail: ({ calc }) => textOf(calc) },
  formulas: { name: '口诀出题', detail: ({ formulasGroup }) => textOf(formulasGroup) },
  expertdrill: { name: '能手出题', detail: levelOf },
  leveldrill: { name: '级别出题', detail: levelOf },
}
const named: readonly CalcType[] = [
  'watchheartcal',
  'listenheartcal',
  'lightningcal',
  'watchbeadcal',
]

/** A part of a homework, on one line or two. */
export function labelOf({ homework_content: task }: SubHomework): string {
  const config: Partial<ExerciseConfig> = isOral(task) ? {} : task.data
  const kind = config.exerciseMode && ownEntry(names, config.exerciseMode)
  const [name, detail] = kind
    ? [kind.name, kind.detail({ ...config.params })]
    : titlePieces(task.title)
  const { calcType } = config
  const mode = kind && calcType && named.includes(calcType) ? ` · ${modeLabel({ calcType })}` : ''
  return [name, detail].filter(Boolean).join('\n') + mode
}

/** How a homework went, by what was handed in last for each part. */
export function figuresOf(detail: StudentHomeworkDetail) {
  const played = detail.subHomework.flatMap((part) => {
    const save = lastSubmission(detail, part.id)
    return save ? { part, ...countsOf(save) } : []
  })
  const radarData = played.map(({ part, wrong, all }): RateItem => ({
    label: labelOf(part),
    value: String(percent(all - wrong, all)),
  }))
  const totalSmallCount = sumBy(played, ({ all }) => all)
  const incorrectTotalCount = sumBy(played, ({ wrong }) => wrong)
  const rate = percent(totalSmallCount - incorrectTotalCount, totalSmallCount)
  const correctRate = totalSmallCount > 0 ? `${rate}%` : '-'
  return { radarData, totalSmallCount, incorrectTotalCount, correctRate }
}

/** Whether it was finished after its last day. A withdrawn homework may come without that day. */
export function isLate({ homework, done_time }: StudentHomeworkDetail) {
  const lastDay = doneDay(endDay(homework.end_time))
  return lastDay !== '' && doneDay(done_time) > lastDay
}

/** All that can be played again, with the answers that count. */
export const reviewOf = (detail: StudentHomeworkDetail) =>
  detail.subHomework.flatMap((part) =>
    playable(part, lastSubmission(detail, part.id)?.student_homework_content),
  )
