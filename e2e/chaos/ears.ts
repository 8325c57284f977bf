import type { Given } from '../../sandbox/contest/record'
import type { Device } from './device'
import type { Journal } from './journal'

/** Looks without another sentence, after which the reading has ended. */
const PATIENCE = 30

/** How many sentences are read aloud of a question. */
function sentencesOf({ row: { content, metadata } }: Given): number {
  const { calcType } = metadata.data
  if (calcType === 'tingshuxieshu') return 2
  if (calcType !== 'listenheartcal') return 0
  return (content as { list?: unknown[] }).list?.length ?? 1
}

/** A child that waits until its question has been read. */
export function createEars(device: Device, { fail }: Journal) {
  let loads = 0
  /** Sounds that belonged to earlier questions. */
  let before = 0
  let heard = 0
  let looks = 0
  let slept = 0

  return {
    /** What was heard so far says nothing of the next question. */
    forget(sounds: number) {
      before = sounds
      heard = looks = 0
      slept = device.slept
    },
    hasHeard(question: Given, sounds: number): boolean {
      // A page that has been loaded anew counts from 0.
      if (loads !== device.loads) before = heard = looks = 0
      loads = device.loads
      const count = sentencesOf(question)
      if (count === 0) return true
      looks = sounds - before > heard ? 0 : looks + 1
      heard = sounds - before
      if (heard < count && looks < PATIENCE) return false
      // The contest has gone on without a tablet that slept.
      if (heard >= count || slept < device.slept) return true
      const { questionId } = question.row
      fail(`Of ${questionId} ${heard} sentences are read, and not ${count}`)
      return true
    },
  }
}
