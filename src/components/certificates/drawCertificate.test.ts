/*
 * Checks the joined sentence, once in the standard wording and once with the teacher's own words
 * around the title.
 */
import { expect, it } from 'vitest'
import { certificateSentence } from './drawCertificate'

it.each([
  [{}, '在N荣获“T”，特颁此证'],
  [
    { useCustom: true, description: '在春季班荣获', conclusion: '继续加油' },
    '在春季班荣获“T”，继续加油',
  ],
])('with %j it reads %s', (words, sentence) => {
  const texts = { title: 'T', institutionsName: 'N', ...words }
  expect(certificateSentence(texts).join('')).toBe(sentence)
})
