/*
 * Lays out the panel of 打百子 as a single kind, built from the shared chain fields. The lower limits
 * of base and end are functions of the settings, so they move with the start: from 1 to 5, the
 * least base when subtracting is 15.
 */
import { nMenu } from '@/questions/types/chains'
import { choice, number, operation, pace, presentation } from '../chains'
import type { DrillLayout } from '../drill'
import type { Role } from '../role'
import { leastBasics, leastEnd, type DbzSettings } from './settings'

export function form(role: Role): DrillLayout<DbzSettings> {
  // Teachers see a label before the first two choices; students see bare buttons.
  const isTab = role === 'teacher'
  return {
    kinds: [
      {
        name: '打百子',
        rows: [
          { label: isTab ? '类型1' : undefined, fields: [presentation(role)] },
          {
            label: isTab ? '类型2' : undefined,
            divided: true,
            fields: [choice(role, 'nType', nMenu)],
          },
          operation(role),
          {
            label: '基础数',
            fields: [{ ...number(role, 'basics'), min: leastBasics, max: 9999 }],
          },
          { label: '百子开始数', fields: [{ ...number(role, 'start'), min: 1, max: 999 }] },
          { label: '百子终止数', fields: [{ ...number(role, 'end'), min: leastEnd, max: 999 }] },
          // A teacher sets the pause before the first row that is heard, too.
          ...pace(role, isTab ? () => true : undefined),
        ],
      },
    ],
  }
}
