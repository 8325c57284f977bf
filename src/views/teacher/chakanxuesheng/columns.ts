/*
 * Describes two tables as lists of columns, where a column turns a row into cell text or into
 * links. Both builders take the callback that opens a row, so what a press leads to is decided by
 * the caller; the homework table also tells it which tab is wanted. Figures pass through as they
 * come, except that the rate and the times are worked out here and read "-" when there is nothing
 * to tell.
 */
import type { StudentOverviewRow, StudentSituationRow } from '@/api/schoolTypes'
import { durationText } from '@/utils/dateTime'
import { percent } from '@/utils/results'
import type { Column } from '../parts/column'
import { doneDate } from '../review/doneDate'

/** The rate of right answers; "-" where nothing was answered. */
export function rateOf({ totalSmallCount: all, incorrectTotalCount: wrong }: StudentSituationRow) {
  // With 10 answered and 3 wrong, percent gets 7 of 10 and the cell reads "70%". The check keeps a
  // total of zero from reaching percent.
  return all > 0 ? `${percent(all - wrong, all)}%` : '-'
}

/**
 * Anything below one full second reads "-", while 3725 gives "01时02分05秒".
 */
const timeText = (seconds: number) => (seconds >= 1 ? durationText(seconds) : '-')

export const studentColumns = (
  open: (row: StudentOverviewRow) => void,
): Column<StudentOverviewRow>[] => [
  { title: '学生', width: 350, text: ({ nickname }) => nickname },
  { title: '班级', width: 350, text: ({ classes_name }) => classes_name },
  { title: '作业数', text: ({ totalCount }) => totalCount },
  { title: '未完成作业', text: ({ notCount }) => notCount },
  { title: '做题数', text: ({ totalSmallCount }) => totalSmallCount },
  { title: '正确率', text: ({ correctRate }) => correctRate },
  { title: '操作', links: (row) => [{ text: '查看', look: 'go', press: () => open(row) }] },
]

export const situationColumns = (
  open: (row: StudentSituationRow, tab: '全部题目' | '作业点评') => void,
): Column<StudentSituationRow>[] => [
  { title: '作业标题', text: ({ title }) => title },
  { title: '做题数', width: 130, text: ({ totalSmallCount }) => totalSmallCount },
  { title: '正确率', width: 130, text: rateOf },
  { title: '完成日期', width: 180, text: ({ done_time }) => doneDate(done_time) },
  { title: '首次用时', width: 205, text: ({ firstTotalTime }) => timeText(firstTotalTime) },
  { title: '总用时', width: 205, text: ({ totalTime }) => timeText(totalTime) },
  { title: '首次正确率', width: 170, text: ({ firstCorrectRate }) => firstCorrectRate },
  {
    title: '作业点评',
    width: 150,
    // The cell stays empty unless done is exactly 1. A comment changes only the wording of the
    // link; the press opens the same tab either way.
    links: (row) =>
      row.done === 1
        ? [
            {
              text: row.comment ? '已评' : '待评价',
              look: 'link',
              press: () => open(row, '作业点评'),
            },
          ]
        : [],
  },
  {
    title: '操作',
    width: 120,
    links: (row) => [{ text: '查看', look: 'go', press: () => open(row, '全部题目') }],
  },
]
