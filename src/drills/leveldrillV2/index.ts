/*
 * Sets up level training by standard, level and mode, and turns the choice into a service request.
 * The form edits one settings record, whose issueSetId has no field; findQuestionSet derives it
 * from standard and level as the rule of the kind. The request carries the record under
 * apiParams.data, and savedSettings takes it from there both for reopening a request and for its
 * summary.
 */
import { genLevldrillParams, type LeveldrillV2Params } from '@/questions/requests/leveldrillV2'
import { levelName } from '@/questions/types/exerciseTitle'
import { levelFormat } from '@/utils/numberText'
import { defineDrill, type ExerciseRecord } from '../drill'
import { hasItsKinds, isSpecial, kindsField, LEVEL_MODES } from '../leveldrill/levelKinds'
import { ASKED, named } from '../options'
import { taskLines } from '../savedRequest'
import {
  enterStandard,
  findQuestionSet,
  freshLeveldrill,
  levelsOf,
  standardNames,
} from './settings'

/** What a saved request was made from. */
const savedSettings = ({ params }: ExerciseRecord) =>
  params?.apiParams?.data as Partial<LeveldrillV2Params> | undefined

export const leveldrillV2 = defineDrill<LeveldrillV2Params>({
  title: '级别训练',
  exerciseMode: 'leveldrillV2',
  fresh: freshLeveldrill,
  form: () => ({
    kinds: [
      {
        name: '级别训练',
        settle: findQuestionSet,
        rows: [
          {
            fields: [
              {
                type: 'buttons',
                at: 'standard',
                options: named(...standardNames),
                changed: enterStandard,
              },
            ],
          },
          {
            divided: true,
            fields: [
              { type: 'radio', at: 'mode', options: LEVEL_MODES },
              { ...kindsField(), show: isSpecial, side: 'right' },
            ],
          },
          {
            fields: [
              {
                type: 'buttons',
                at: 'level',
                options: (settings) =>
                  levelsOf(settings).map((value) => ({
                    value,
                    label: levelFormat(value),
                    unit: value === '段位' ? undefined : '级',
                  })),
                // Runs on a choice of level. Entering another standard moves the level without it,
                // and then ticks that the new level offers stay.
                changed: (settings) => void (settings.spacial = []),
              },
            ],
          },
        ],
      },
    ],
  }),
  // A student sets the count even for a whole paper; a teacher is asked for it just in special
  // training.
  asks: (settings, role) =>
    role === 'student' || isSpecial(settings) ? ASKED : ['gameType', 'duration'],
  // Gives undefined where special training has no kind ticked; hasItsKinds has told the user by
  // then.
  config({ settings, display, common: { numberOfQuestion, duration, lifeNumbers } }) {
    if (!hasItsKinds(settings)) return undefined
    const modecfgParams = { ...display, duration, lifeNumbers }
    return {
      params: {
        calsName: settings.mode,
        ...genLevldrillParams(numberOfQuestion, { modecfgParams, data: settings }),
      },
    }
  },
  read: savedSettings,
  summary(data) {
    const { mode, level } = savedSettings(data) ?? {}
    return taskLines(data, mode, levelName(level))
  },
})
