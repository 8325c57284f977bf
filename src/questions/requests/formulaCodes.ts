import { uniq } from 'es-toolkit'
import { ownEntry } from '@/utils/ownEntry'
import type { FormulaGroup, FormulaTag } from './formulasV2Params'

type FormulaList =
  'straight' | 'full_break_five' | 'advance_retreat' | 'combination' | 'twice_digit'

/** The generator's list for each group of formulas. */
const codeName: Readonly<Record<string, FormulaList>> = {
  '09b': 'straight',
  '5p': 'full_break_five',
  '5m': 'full_break_five',
  '10p': 'advance_retreat',
  '10m': 'advance_retreat',
  '69p': 'combination',
  '69m': 'combination',
  '4050p': 'twice_digit',
  '4050m': 'twice_digit',
  '90100p': 'twice_digit',
  '90100m': 'twice_digit',
}

/** The group whose formulas are all other groups. */
const ALL_GROUPS = '0100b'

/** Codes that the generator writes in its own way; of the others it takes "+3" as "3". */
const written: Readonly<Record<string, string>> = {
  '04b': '0-4',
  '15b': '1-5',
  '4050p': '40_50',
  '4050m': '50_40',
  '90100p': '90_100',
  '90100m': '100_90',
}

/** Sorts the chosen formulas into the generator's five lists. */
export function handleParams(tags: readonly FormulaTag[], groups: readonly FormulaGroup[]) {
  const lists: Record<FormulaList, string[]> = {
    straight: [],
    full_break_five: [],
    advance_retreat: [],
    combination: [],
    twice_digit: [],
  }
  const add = (group: string, codes: string[]) => {
    const name = ownEntry(codeName, group)
    if (!name) return
    lists[name] = uniq([
      ...lists[name],
      ...codes.map((code) => ownEntry(written, code) ?? code.replace('+', '')),
    ])
  }
  const addGroup = (code: string) => {
    const found = groups.find(({ label }) => label[0] === code)
    add(code, found?.group.map(({ label }) => label) ?? [])
  }

  for (const { label, parentLabel } of tags) {
    const group = parentLabel === ALL_GROUPS ? label : parentLabel
    if (codeName[group] === 'twice_digit') {
      add(group, [group])
      if (label !== group) addGroup(label)
    } else if (parentLabel === ALL_GROUPS) addGroup(label)
    else add(group, [label])
  }
  return lists
}
