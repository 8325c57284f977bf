import { range } from 'es-toolkit'
import type { Account } from '../../../sandbox/school/school'
import type { Dice } from '../plan'

/** What a student does with the tablet. */
export interface Errand {
  student: Account
  /** The entry of the side menu that leads there. */
  menu: '我的作业' | '心算闯关' | '珠算应用'
  /** The card in the practice menu. */
  drill?: string
  /** So many results are to be seen. */
  results: number
}

/** Made on the device, and by the server. */
const DRILLS = ['加减算', '一脑双算', '加减综合', '级别训练']

/** Looks for which one student is signed in, before the other one has the tablet. */
const LAST_LOOKS = 60

/** Homework, stages and drills in turn, on a tablet that two students share. */
export function createErrands(dice: Dice, students: readonly Account[]) {
  const errands = range(dice.between(4, 6)).map((): Errand => {
    const student = dice.pick(students)
    const menu = dice.pick(['我的作业', '我的作业', '心算闯关', '珠算应用'] as const)
    return menu === '珠算应用'
      ? { student, menu, drill: dice.pick(DRILLS), results: 1 }
      : { student, menu, results: dice.between(1, 3) }
  })
  let lastLooks = 0

  return {
    get areDone() {
      return errands.length === 0
    },
    /** A result has been seen. */
    count() {
      const [errand] = errands
      if (!errand) return
      errand.results -= 1
      if (errand.results === 0) errands.shift()
    },
    /** After the last one, both students sign in once more, so that the tablet sends what it holds. */
    next(): Errand {
      if (errands.length > 0) return errands[0]
      lastLooks += 1
      const student = students[Math.floor(lastLooks / LAST_LOOKS) % students.length]
      return { student, menu: '我的作业', results: 0 }
    },
  }
}
