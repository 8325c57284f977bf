import { numberCountFields } from '../options'

/* The rows of a sum that practises formulas: alike, or counted by length. */

export const lengthField = { type: 'number', unit: '位', min: 1, max: 10 } as const
export const strokesField = { type: 'number', unit: '笔', min: 1, max: 50 } as const

export const countFields = <At extends string>(at: At, typed: boolean) =>
  numberCountFields(at, { longest: 6, min: 0, max: 100, typed })
