/*
 * Describes a kind of drill in which `option` sets both the visible rows and the limits of the
 * lengths. Options 1 to 3 share the length and total fields, with bounds computed from the current
 * record. Option 4 has no lengths: it asks for a row count, a type and, with two rows, the
 * combinations.
 */
import { easyWrongMix } from '@/questions/requests/plminusV2'
import type { PlminusV2Params } from '@/questions/requests/plminusV2Params'
import type { DrillKind } from '../drill'
import { numbered } from '../options'
import { countsInRange, hasOption, lengthFields, multiSort, total } from './fields'
import {
  combinationsOf,
  drawCombinations,
  drawShortest,
  MIXED_BEADS,
  type FallibleMix,
} from './settings'

/** The least that the longest length can be, by option. */
const leastLongest = ({ option }: FallibleMix) => [3, 4, 2][option - 1]

/** 多十少十 needs lengths that are closer. */
const span = ({ option }: FallibleMix) => (option === 3 ? 2 : 4)

export function fallibleMix(isTab: boolean): DrillKind<PlminusV2Params> {
  const lengths = [
    ...lengthFields({
      typed: isTab,
      least: 1,
      span,
      // Raising the shortest length stops at the longest instead of pushing it up, as it would
      // with the default maximum of 12.
      mostShortest: (mix) => mix.maxdigits,
      leastLongest,
    }),
    total(isTab),
  ]
  return {
    name: '易错易混',
    record: 'fallibleMix',
    build: easyWrongMix,
    rows: [
      {
        fields: [
          {
            type: 'radio',
            at: 'option',
            options: numbered('连续进位', '连续退位', '多十少十', '易混动珠'),
            changed(mix) {
              // `leastLongest` has no entry for option 4, so going on would store undefined as the
              // longest length.
              if (mix.option === MIXED_BEADS) return
              // The longest length must be set first, because the shortest is drawn towards it.
              // With lengths 5 to 9, a change to option 3 makes the longest 2, then clamps the
              // shortest from 5 into 0 to 2, which gives 2.
              mix.maxdigits = leastLongest(mix)
              drawShortest(span)(mix)
            },
          },
        ],
      },
      {
        columns: isTab ? 2 : 3,
        divided: true,
        show: hasOption(1, 2),
        fields: [...lengths, multiSort, ...countsInRange(true)],
      },
      {
        divided: true,
        show: hasOption(3),
        fields: [
          { type: 'radio', at: 'pattern', label: '题型', options: numbered('多十', '少十') },
        ],
      },
      { columns: 2, show: hasOption(3), fields: [...lengths, ...countsInRange(isTab)] },
      {
        label: '笔数',
        divided: true,
        show: hasOption(MIXED_BEADS),
        fields: [
          {
            type: 'radio',
            at: 'strokeCount',
            options: [
              { label: '2笔', value: 2 },
              { label: '3笔', value: 3 },
            ],
            changed: drawCombinations,
          },
        ],
      },
      {
        label: '类型',
        show: hasOption(MIXED_BEADS),
        fields: [
          {
            type: 'radio',
            at: 'type',
            options: numbered('相同', '互补'),
            changed: drawCombinations,
          },
        ],
      },
      {
        label: '组合',
        // With three rows `drawCombinations` picks the pair itself, so there is nothing to tick.
        show: ({ option, strokeCount }) => option === MIXED_BEADS && strokeCount === 2,
        fields: [{ type: 'ticks', at: 'group', options: combinationsOf, mayBeEmpty: true }],
      },
    ],
  }
}
