import { range } from 'es-toolkit'
import type { Account } from '../../../sandbox/school/school'
import type { Device } from '../device'
import type { Dice } from '../plan'

/** Where a student sits. */
export interface Place {
  student: Account
  device: Device
}

/** What a student does with a tablet. */
export interface Errand extends Place {
  /** The entry of the side menu that leads there. */
  menu: '我的作业' | '心算闯关' | '珠算应用'
  /** The card in the practice menu. */
  drill?: string
  /** So many results are to be seen. */
  results: number
  /** So many homeworks are only looked at, the last one first. */
  looks: number
  /** How often a drill was begun. */
  tries?: number
}

/** Made on the device, and by the server. */
const DRILLS = ['加减算', '一脑双算', '加减综合', '级别训练']

/** So many each student has. */
export const HOMEWORKS = 2

/** Whoever is thrown out of a drill so often gives it up. */
const MOST_TRIES = 5

/** Looks for which a student stays where its work waits, before the next one has a turn. */
const LAST_LOOKS = 60

/** Homework, stages and drills in turn, on tablets that students share. */
export function createErrands(
  dice: Dice,
  students: readonly Account[],
  devices: readonly Device[],
  /** Where something is still to be sent. */
  waiting: () => readonly Place[],
) {
  function work(): Errand {
    const place = { student: dice.pick(students), device: dice.pick(devices), looks: 0 }
    const menu = dice.pick(['我的作业', '我的作业', '心算闯关', '珠算应用'] as const)
    return menu === '珠算应用'
      ? { ...place, menu, drill: dice.pick(DRILLS), results: 1 }
      : { ...place, menu, results: dice.between(1, 3) }
  }
  /** The same student looks at the homework elsewhere, or the next one here. */
  function look({ student, device }: Place): Errand {
    const others = [
      ...devices.filter((one) => one !== device).map((device) => ({ student, device })),
      ...students.filter((one) => one !== student).map((student) => ({ student, device })),
    ]
    return { ...dice.pick(others), menu: '我的作业', results: 0, looks: HOMEWORKS }
  }
  const errands = range(dice.between(3, 5)).flatMap(() => {
    const errand = work()
    return dice.onceIn(2) ? [errand, look(errand)] : [errand]
  })
  let lastLooks = 0

  return {
    get areDone() {
      return errands.length === 0
    },
    /** Whether a student has anything to do there before somebody goes elsewhere. */
    isAt: ({ student, device }: Partial<Place>) =>
      errands[0]?.student === student && errands[0]?.device === device,
    /** A result has been seen, or what there is to play. */
    count(what: 'results' | 'looks') {
      const [errand] = errands
      if (!errand) return
      errand[what] -= 1
      if (errand.results <= 0 && errand.looks <= 0) errands.shift()
    },
    /** A drill begins, perhaps once more. */
    tryDrill() {
      const [errand] = errands
      if (!errand) return
      errand.tries = (errand.tries ?? 0) + 1
      if (errand.tries > MOST_TRIES) errands.shift()
    },
    /** After the last one, students go where their work waits, so that the tablet sends it. */
    next(): Errand {
      if (errands.length > 0) return errands[0]
      const places = waiting()
      const place = places[Math.floor(lastLooks / LAST_LOOKS) % places.length]
      lastLooks += 1
      return { ...place, menu: '我的作业', results: 0, looks: 0 }
    },
  }
}

export type Errands = ReturnType<typeof createErrands>
