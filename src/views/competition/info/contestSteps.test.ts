/*
 * Checks the two pure functions that turn a poll record into an action, `gateOf` before the
 * contest and `stepOf` once it is under way. Each table row gives the inputs and the one expected
 * answer, and helpers build records that hold only the fields in question. Many rows satisfy
 * several conditions at once, so they pin down the order in which the functions test them.
 */
import { describe, expect, it } from 'vitest'
import type { RecycleInfo } from '@/api/competition/types'
import type { CompetitionStatusCode } from '@/store/competition/status'
import { gateOf, stepOf, type Player, type Step } from './contestSteps'

describe('before the contest', () => {
  const stamps = (lastUpdateTimestamp?: number | string, lastSimpleUpdateTimestamp?: number) => ({
    scheduleInfo: { lastUpdateTimestamp, lastSimpleUpdateTimestamp },
  })
  const untested = { playerInfo: { soundTestState: 'UNTESTED' } }

  // Stamps are compared as numbers: '10' is greater than '9', though as text it would be smaller.
  // A missing or unreadable stamp becomes NaN, and no comparison with NaN is true, so such a
  // record does not ask for a reload.
  it.each<[string, RecycleInfo, RecycleInfo | undefined, ReturnType<typeof gateOf>]>([
    ['no schedule beats the sound test', { scheduleIds: [], ...untested }, {}, 'reload'],
    [
      'a change beats the sound test',
      { ...stamps('10', 1), ...untested },
      stamps('9', 1),
      'reload',
    ],
    ['a small change waits', { ...stamps(9, 2), ...untested }, stamps(9, 1), 'ignore'],
    ['the first record shows no change', stamps(9, 2), undefined, 'open'],
    ['a stamp that is no number never grows', stamps('later', 1), stamps(9, 1), 'open'],
    ['the sound is not tested', untested, {}, 'testSound'],
    ['the sound is tested', { playerInfo: { soundTestState: 'TESTED' } }, {}, 'open'],
    ['the player is unknown', {}, {}, 'open'],
  ])('%s', (_, poll, previous, gate) => {
    // A row may replace the schedule ids, as the first one does. Without this default every row
    // would end in 'reload'.
    expect(gateOf({ scheduleIds: [1], ...poll }, previous)).toBe(gate)
  })
})

describe('the next step of a player', () => {
  const poll = (stage?: string, resultPublished = false): RecycleInfo => ({
    consoleInfo: { stage, resultPublished },
  })
  const inRound = (currentRound: number, roundOut = false): RecycleInfo => ({
    ...poll('MONITORING'),
    roundInfo: { currentRound },
    playerInfo: { roundOut },
  })
  // Both speak of the round that the record names: its paper has been ended on this device, or not
  // yet. With status 4, round 2 and `qualified`, a new round begins; with `ended` the player
  // waits.
  const ended = { isRound: true, isPaperEnded: true }
  const qualified = { isRound: true, isPaperEnded: false }

  // Status 3 is a paper in progress, 4 one that is done, and from 8 on the end is not announced
  // again. A player with status 7 who is out gets 'none' during a round, but still 'end' at the
  // closing stage.
  it.each<[string, CompetitionStatusCode, RecycleInfo, Partial<Player>, Step]>([
    ['nothing while the organisers check', 0, poll('CHECKING'), {}, 'none'],
    ['nothing without a stage', 3, poll(), {}, 'none'],
    ['the countdown, not signed in', 0, poll('MONITORING'), {}, 'countDown'],
    ['the countdown, signed in', 2, poll('MONITORING'), {}, 'countDown'],
    ['waiting, not a countdown to a paper that is over', 0, poll('MONITORING'), ended, 'wait'],
    ['the paper', 3, poll('MONITORING'), {}, 'play'],
    ['the paper, while another schedule ends', 3, poll('END', true), { isElsewhere: true }, 'play'],
    ['waiting, in an event without rounds', 4, inRound(2), {}, 'wait'],
    ['waiting, in the round just played', 4, inRound(1), ended, 'wait'],
    ['waiting, between two rounds', 4, poll('MONITORING'), qualified, 'wait'],
    ['the next round', 4, inRound(2), qualified, 'playNextRound'],
    ['the way out', 4, inRound(2, true), qualified, 'eliminate'],
    ['the way out, also for a tablet that was off', 3, inRound(2, true), qualified, 'eliminate'],
    ['nothing for a player who is out', 7, inRound(3, true), qualified, 'none'],
    ['the end, also for a player who is out', 7, poll('GROUPING'), {}, 'end'],
    ['the end with its result', 4, poll('END', true), {}, 'endWithResult'],
    ['nothing when the result comes later', 8, poll('END', true), {}, 'none'],
  ])('%s', (_, status, record, player, step) => {
    const usual = { isRound: false, isPaperEnded: false, isElsewhere: false }
    expect(stepOf(record, { ...usual, status, ...player })).toBe(step)
  })
})
