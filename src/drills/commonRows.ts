/*
 * Lists the rows for the settings that exercises have in common. Each row's `show` looks at the
 * names the drill asks for, and the last two also at the chosen game type, so a row appears when
 * both agree.
 */
import type { Row } from '@/components/form/field'
import { gameTypeFormal, type GameType } from '@/questions/types/gameTypes'
import type { CommonSettings } from './drill'

type Asked = readonly (keyof CommonSettings)[]

/**
 * Sets the order of the radio buttons.
 */
const gameTypes: GameType[] = ['practice', 'athletics', 'emigrated']

/** What every exercise of a homework has, as far as its drill asks for it. */
export const commonRows: readonly Row<CommonSettings, Asked>[] = [
  {
    label: '进阶模式',
    show: (_, asked) => asked.includes('gameType'),
    fields: [
      {
        type: 'radio',
        at: 'gameType',
        options: gameTypes.map((value) => ({ value, label: gameTypeFormal[value].label })),
      },
    ],
  },
  {
    label: '题数',
    show: (_, asked) => asked.includes('numberOfQuestion'),
    fields: [{ type: 'number', at: 'numberOfQuestion', min: 1, max: 100 }],
  },
  {
    label: '时长',
    // Practice has no time limit to set, so the row stays hidden there even if the drill asks for
    // it.
    show: ({ gameType }, asked) => gameType !== 'practice' && asked.includes('duration'),
    fields: [{ type: 'number', at: 'duration', unit: '分', min: 0.1, max: 15, step: 0.1 }],
  },
  {
    label: '生命数量',
    // Lives belong to `emigrated` alone; `athletics` shows the duration without them.
    show: ({ gameType }, asked) => gameType === 'emigrated' && asked.includes('lifeNumbers'),
    fields: [{ type: 'number', at: 'lifeNumbers', min: 1, max: 3 }],
  },
]
