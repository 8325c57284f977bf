/*
 * Builds failures from bare details and checks which conclusions the predicates draw from each.
 */
import { expect, it } from 'vitest'
import { isFinal, isOutage, isRefusal, ServerFailure } from './serverFailure'

const status = (status: number) => ({ response: { status, data: undefined } })

// Both 503 and 500 come with `isLost`, yet only the 503 is an outage: a 500 in the status or the
// code, compared as text, marks a stumble over this one call.
it.each([
  ['the server is gone', { isLost: true }, []],
  ['the server is overrun', { ...status(503), isLost: true }, []],
  ['this call breaks the server', { ...status(500), isLost: true }, ['other calls get through']],
  ['the server is busy', { code: '500' }, ['other calls get through', 'refused']],
  ['the sign-in has expired', status(401), []],
  ['the user was signed out', { code: 50012 }, []],
  ['there is no such question', { code: '100503' }, ['other calls get through', 'refused', 'ever']],
])('knows what a failure means: %s', (_, details, meaning) => {
  const failure = new ServerFailure('', details)
  const found = [
    !isOutage(failure) && 'other calls get through',
    isRefusal(failure) && 'refused',
    isFinal(failure) && 'ever',
  ]
  // The false entries drop out and the rest keep their order, so each row lists its meanings in
  // the order of `found`.
  expect(found.filter(Boolean)).toEqual(meaning)
})
