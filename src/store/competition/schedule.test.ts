/*
 * Checks, case by case, which schedule counts for a player and which paper is due, from the
 * device's record, a poll and, for the schedule, the contest information. Small builders fill in
 * the parts that a row doesn't care about, so each row shows just what decides it. No store is set
 * up, since both functions work on plain values.
 */
import { expect, it } from 'vitest'
import type { RecycleInfo } from '@/api/competition/types'
import { duePaper, scheduleOf } from './schedule'
import { newCompetitionStatus, type CompetitionStatus } from './status'

/**
 * `changes` replaces whole top-level fields: passing `scheduleIds: [90]` drops 88 and 89 from the
 * day's list.
 */
const poll = (id: number | undefined, stage: string, changes?: RecycleInfo): RecycleInfo => ({
  scheduleIds: [88, 89],
  consoleInfo: { stage, description: { id } },
  ...changes,
})
/**
 * The round stays 1 here, yet the due keys below mostly end in "-", as they take their round from
 * the poll.
 */
const own = (scheduleId: number | string, status: CompetitionStatus['status'] = 0) => ({
  ...newCompetitionStatus(),
  scheduleId,
  status,
})
const open = own(88, 3)
/**
 * By default not "ANSWERING", so a device without a schedule doesn't adopt this one as open.
 */
const says = (scheduleId: number | string, paperState = 'NOT_START') => ({ scheduleId, paperState })

// Open paper 88 gives way at stage "END" only if the information names another schedule: with
// `says(89)` the answer is 89, without any information it stays 88.
it.each<[string, Parameters<typeof scheduleOf>, number | string]>([
  ['the polled one, whatever the information says', [own(''), poll(88, 'CHECKING'), says(89)], 88],
  ['the polled one, once a paper is over', [own(88, 4), poll(89, 'CHECKING'), says(88)], 89],
  ['the information’s, where the poll names none', [own(88), poll(undefined, ''), says(89)], 89],
  ['the own one, until the first poll', [own(88, 4), undefined, says(89)], 88],
  ['no one, between contests', [open, { scheduleIds: [] }, says('')], ''],

  ['that of the open paper, while the next is prepared', [open, poll(89, 'CHECKING')], 88],
  ['that of the open paper, while an old result is published', [open, poll(87, 'END')], 88],
  ['the next one, when it is to be answered', [open, poll(89, 'MONITORING'), says(88)], 89],
  [
    'that of a paper open on another device',
    [own(''), poll(89, 'CHECKING'), says(88, 'ANSWERING')],
    88,
  ],
  ['the polled one, for a training', [own(''), poll(89, 'CHECKING')], 89],
  [
    'the polled one, when the open paper is of another day',
    [open, poll(90, 'CHECKING', { scheduleIds: [90] }), says(90)],
    90,
  ],
  ['the polled one, when the open paper is long past', [open, poll(89, 'END'), says(89)], 89],
])('counts: %s', (_, given, scheduleId) => {
  expect(scheduleOf(...given)).toBe(scheduleId)
})

// Status 4 alone blocks nothing: with "88-1" ended and round 2 polled, "88-2" is due. Status 7 is
// above 4 and rules out each paper of that schedule. In the last row the poll speaks of 89, so the
// key comes from the open record.
it.each<[string, CompetitionStatus, RecycleInfo, string | undefined]>([
  ['the one that begins', own(88), poll(88, 'MONITORING'), '88-'],
  ['none before it begins', own(88), poll(88, 'CHECKING'), undefined],
  [
    'none once it is finished',
    { ...own(88, 4), endedPaper: '88-' },
    poll(88, 'MONITORING'),
    undefined,
  ],
  [
    'that of the next round',
    { ...own(88, 4), endedPaper: '88-1' },
    poll(88, 'MONITORING', { roundInfo: { currentRound: 2 } }),
    '88-2',
  ],
  ['none for a player who is out', own(88, 7), poll(88, 'MONITORING'), undefined],
  ['the open one', { ...open, currentRound: 2 }, poll(89, 'CHECKING'), '88-2'],
])('the paper to answer is %s', (_, record, given, paper) => {
  expect(duePaper(record, given)).toBe(paper)
})
