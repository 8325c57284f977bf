/*
 * Lets students move between tablets, with a seat for each tablet and one workbook and one list of
 * errands shared by all seats. Each act takes the next errand, chooses the seat and leaves the
 * move to it.
 */
import type { School } from '../../../sandbox/school/school'
import { createErrands } from './errands'
import { createSeat } from './seat'
import type { Player, Surroundings } from './user'
import { createWorkbook } from './workbook'

/** Students who play what there is to play, and change tablets. */
export function createStudents(school: School, tablets: readonly Surroundings[]): Player {
  const devices = tablets.map(({ device }) => device)
  const { accounts } = school.students
  const workbook = createWorkbook(school, devices)
  const errands = createErrands(tablets[0].dice, accounts, devices, workbook.waiting)
  const seats = tablets.map((one) => createSeat(school, one, workbook, errands))
  let [seat] = seats

  return {
    get device() {
      return seat.device
    },
    act() {
      const errand = errands.next()
      // If the errand is for tablet B while its student is still signed in on A, the seat at A
      // acts first and signs out, because the errand is not for its device. Only when no such seat
      // is left does the one at B act.
      const isElsewhere = ({ device, student }: typeof seat) =>
        student === errand.student && device !== errand.device
      // Nobody sits at two tablets: whoever goes to another one signs out first.
      seat = seats.find(isElsewhere) ?? seats.find(({ device }) => device === errand.device)!
      return seat.act(errand)
    },
    get deeds() {
      return seats.reduce((sum, { deeds }) => sum + deeds, 0)
    },
    get isDone() {
      return errands.areDone
    },
    isWaiting: () => workbook.waiting().length > 0,
    forget(device) {
      workbook.forget(device)
      seats.find((one) => one.device === device)?.forget()
    },
    expire: () => seats.forEach((one) => one.expire()),
    reckon: workbook.reckon,
  }
}
