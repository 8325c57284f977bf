import { iOS } from './platform'

/*
 * A contest goes on while nobody sees its page: the home key stops neither the numbers nor the clock.
 * Trainings and drills wait for the child, and to them no time is hidden. The student's clock and the
 * picture game count hidden time too.
 */

const HOUR = 3_600_000

/** Milliseconds that have passed by the time of day. After a longer leap it has been put right. */
export const timePassed = (leap: number) => (leap > 0 && leap < HOUR ? leap : 0)

/** How many parts of the app have hidden time counted. */
let counting = 0
const watchers = new Set<(isHidden: boolean) => void>()

const absences: { from: number; to: number }[] = []
/** When the page was hidden, while it is. */
let absence: { from: number; count: number; time: number } | undefined
/** Milliseconds that the device has slept through. */
let slept = 0

/** How far `clock` is ahead of the browser's own count, by which frames and motions go. */
export function sleepTime(): number {
  if (!absence) return slept
  const missed = Date.now() - absence.time - (performance.now() - absence.count)
  return slept + timePassed(missed)
}

/** Milliseconds that nobody can put right, and that go on while the device sleeps. */
export const clock = () => performance.now() + sleepTime()

/** The time of day at which the clock stood at 0, as the device has it now. */
export const timeOrigin = () => Date.now() - clock()

/** Milliseconds since a moment of the clock in which nobody could see the page. */
export function hiddenSince(moment: number): number {
  const all = absence ? [...absences, { from: absence.from, to: clock() }] : absences
  return all.reduce((sum, { from, to }) => sum + Math.max(to - Math.max(from, moment), 0), 0)
}

/** Tells when the page is hidden, and when it is seen again. Returns how to end that. */
export function watchSight(watcher: (isHidden: boolean) => void): () => void {
  watchers.add(watcher)
  return () => watchers.delete(watcher)
}

/** Calls at a moment of the clock. After a sleep the browser's own timers would be late. */
export function callAt(moment: number, call: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>
  function set() {
    clearTimeout(timer)
    timer = setTimeout(end, Math.round(moment - clock()))
  }
  const forget = watchSight(set)
  function end() {
    forget()
    call()
  }
  set()
  return () => {
    forget()
    clearTimeout(timer)
  }
}

function look(isHidden: boolean) {
  if (isHidden === Boolean(absence) || (isHidden && counting === 0)) return
  if (absence) {
    const { from } = absence
    slept = sleepTime()
    absence = undefined
    absences.push({ from, to: clock() })
  } else {
    absence = { from: clock(), count: performance.now(), time: Date.now() }
  }
  for (const watcher of [...watchers]) watcher(isHidden)
}

const isHidden = () => document.visibilityState === 'hidden'

/** From now on hidden time counts. Returns how to end that. */
export function countHiddenTime(): () => void {
  counting += 1
  if (isHidden()) look(true)
  return () => {
    counting -= 1
    if (counting === 0) absences.length = 0
  }
}

document.addEventListener('visibilitychange', () => look(isHidden()))
window.addEventListener('pagehide', () => look(true))
// The device bridge tells where a web view does not. Elsewhere a paused app may still be seen.
document.addEventListener('pause', () => iOS() && look(true))
document.addEventListener('resume', () => look(isHidden()))
