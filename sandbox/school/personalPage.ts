/*
 * Works out the figures, awards and certificates of the student's own page. Two kinds of days are
 * kept apart: `awardList` counts the days in `school.visits`, while `getUserData` counts those on
 * which the student handed something in. Asking for the awards also writes, since it notes today
 * as a visit before counting.
 */
import { omit } from 'es-toolkit'
import type { StudentData } from './clientTypes'
import type { GroupCalls } from './calls'
import { clockText, dayOf, daysLater } from './dates'
import { questionCount, secondsOf } from './homework'
import type { Account, School, Submission } from './school'

/** What students earn by so many days with a sign-in. */
const achievements: readonly [name: string, days: number][] = [
  ['初来乍到', 1],
  ['三日之约', 3],
  ['一周不断', 7],
  ['半月有恒', 15],
  ['满月之星', 30],
  ['勤学苦练', 45],
  ['持之以恒', 60],
  ['百炼成钢', 75],
  ['心算能手', 90],
  ['百日筑基', 100],
  ['全年无休', 365],
]

/**
 * What homework submissions and stage results have in common, so that both can be summed up
 * together.
 */
type Played = Pick<Submission, 'correct_count' | 'incorrect_count' | 'duration' | 'create_time'>

/** All that a student has handed in. */
const playedBy = ({ homework, stageResults }: School, student: Account): Played[] => [
  ...homework
    .flatMap(({ works }) => works)
    .filter((work) => work.student === student)
    .flatMap(({ submissions }) => submissions),
  ...stageResults.filter((result) => result.student === student),
]

/** How many days in a row, up to today or yesterday. */
function daysInARow(days: ReadonlySet<string>, now: string): number {
  // Takes whole days off the current time and keeps only the date, the form in which `days` holds
  // its entries.
  const isThere = (daysAgo: number) => days.has(dayOf(daysLater(now, -daysAgo)))
  // A day that has only begun does not break the row. With entries for the 4th and 5th and today
  // the 6th, counting starts at 1, stops at 3 and gives 2. Without an entry for yesterday either,
  // it gives 0.
  const last = isThere(0) ? 0 : 1
  let daysAgo = last
  while (isThere(daysAgo)) daysAgo += 1
  return daysAgo - last
}

/** The figures and certificates of the student's own page. */
export const personalPageCalls = (school: School): GroupCalls => ({
  signedIn: {
    'GET /student/user/awardList': ({ user }): StudentData<'awardList'> => {
      const visits = school.visits.get(user) ?? new Set()
      // Whoever asks is here today.
      school.visits.set(user, visits.add(dayOf(clockText(school.now()))))
      // Sorted by date, so the entry at `condition_day - 1` is the day on which an award was
      // reached: for 3 days, the third visit. The days need not follow each other.
      const days = [...visits].sort()
      const awardList = achievements.map(([name, condition_day], index) => ({
        id: index + 1,
        name,
        condition_day,
        active: days.length >= condition_day,
        date: days[condition_day - 1] ?? '',
      }))
      const played = playedBy(school, user)
      return {
        loginDays: days.length,
        totalCount: questionCount(played),
        totalTime: secondsOf(played),
        totalAwardCount: awardList.filter(({ active }) => active).length,
        awardList,
      }
    },

    'GET /student/user/getUserData': ({ user }): StudentData<'getUserData'> => {
      // A set, so several submissions on one day count as one.
      const days = new Set(playedBy(school, user).map(({ create_time }) => dayOf(create_time)))
      return {
        rewardList: school.diplomas
          .filter(({ student }) => student === user)
          .map((diploma) => omit(diploma, ['student'])),
        totalCount: days.size,
        day: daysInARow(days, clockText(school.now())),
      }
    },
  },
})
