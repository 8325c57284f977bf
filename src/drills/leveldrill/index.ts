/*
 * Offers papers of levels 10 to 1 as a drill: the form edits one settings record, and the members
 * spread in from paperDrill turn that record into a request, read it back and sum it up.
 */
import { range } from 'es-toolkit'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import { defineDrill } from '../drill'
import { isSpecial, kindsField, LEVEL_MODES } from './levelKinds'
import { paperDrill } from './paper'

const levels = range(10, 0, -1).map((value) => ({ label: `${value}级`, value }))

export const leveldrill = defineDrill<LevelDrillParams>({
  ...paperDrill,
  title: '级别出题',
  exerciseMode: 'leveldrill',
  fresh: () => ({ standard: '珠心算等级鉴定(2020)', mode: '级别鉴定', level: 10, spacial: [] }),
  form: () => ({
    kinds: [
      {
        name: '级别出题',
        rows: [
          { label: '题目分类', fields: [{ type: 'select', at: 'mode', options: LEVEL_MODES }] },
          {
            label: '级别',
            fields: [
              {
                type: 'select',
                at: 'level',
                options: levels,
                // Ticks made at level 3 may include products, which level 9 doesn't offer, so a
                // new level starts without ticks.
                changed: (paper) => void (paper.spacial = []),
              },
            ],
          },
          { label: '题型', divided: true, show: isSpecial, fields: [kindsField()] },
        ],
      },
    ],
  }),
})
