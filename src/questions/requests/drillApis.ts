/*
 * Posts the bodies of drills and reduces each reply to its items and, from the drill service, its
 * statistics. The tables at the end bind each `apiName` to a path and to the reply field that
 * holds the items; each drill hands its own table to `runDrill`. Nothing here checks the items or
 * catches a failed request.
 */
import { drillApi, levelSetApi } from '@/config/settings'
import type { DrillBody } from '../types/drillRequest'
import { targetTerminal } from '@/utils/platform'
import { request, type ApiReply } from '@/utils/request'
import type { Qa } from '../types/qa'

/** Generated items, and figures that pass on unread. A broken reply may hold anything instead. */
interface Generated extends Pick<Qa, 'missing'> {
  /**
   * Whoever reads this must check it first: it is undefined when the reply has no data or lacks
   * the expected field.
   */
  items: unknown
  statistics?: unknown
}

/** One request for questions; its name in the tables is the `apiName` of saved drills. */
export type DrillApi = (body: DrillBody) => Promise<Generated>

/**
 * The type argument only describes the expected reply; nothing verifies it at run time.
 */
async function post(url: string, data: DrillBody) {
  const reply = await request<ApiReply<Record<string, unknown> | null>>({
    url,
    method: 'POST',
    data,
  })
  return reply.data
}

/** A request to the drill service; `field` of its reply holds the items. */
const drill =
  (path: string, field: string): DrillApi =>
  async (body) => {
    // Worked out at each call, not when the tables are built, as is the base address. Every target
    // but "student" uses the classroom path, so `fixedLoopApi` posts to
    // "/classroomv2/addSubtract/fixedLoop" there.
    const terminal = targetTerminal() === 'student' ? 'student' : 'classroomv2'
    const data = await post(`${drillApi()}/${terminal}${path}`, body)
    return { items: data?.[field], statistics: data?.statistics }
  }

export const plminusApis = {
  comprehensiveApi: drill('/addSubtract/comprehensive', 'process'),
  smallTrainingApi: drill('/addSubtract/smallTraining', 'process'),
  easyWrongMixApi: drill('/addSubtract/easyWrongMix', 'process'),
  easyMixBeadsApi: drill('/addSubtract/easyMixBeads', 'process'),
  increaseSpeedApi: drill('/addSubtract/increaseSpeed', 'process'),
  fixedLoopApi: drill('/addSubtract/fixedLoop', 'process'),
}

export const formulasApis = {
  formulasApi: drill('/addSubtract/algorithm', 'process'),
}

export const multidrillApis = {
  jiujiuFormulaApi: drill('/testMultiplication/jiujiuFormula', 'list'),
  dislocationAddApi: drill('/testMultiplication/dislocationAdd', 'list'),
  oneMultipliTwoApi: drill('/testMultiplication/oneMultipliTwo', 'list'),
  placeMultipliApi: drill('/testMultiplication/placeMultipli', 'list'),
  synthesisMultipliApi: drill('/testMultiplication/synthesisMultipli', 'list'),
  behindMultipliApi: drill('/testMultiplication/behindMultipli', 'list'),
}

/**
 * The first three replies keep their items in `topic`, the other five in `top_ic`. The field is a
 * plain string, so the compiler won't notice a mix-up; the items would just be undefined.
 */
export const dividedrillApis = {
  jiujiuFillGapApi: drill('/division/generate_questions', 'topic'),
  fillInRemainderApi: drill('/division/fill_in_remainder', 'topic'),
  appraiserApi: drill('/division/generate_appraiser', 'topic'),
  dislocationMinusApi: drill('/division/dislocation_subtraction', 'top_ic'),
  oneDigitDivisionApi: drill('/division/one_digit_division', 'top_ic'),
  multiDigitDivisionApi: drill('/division/multi_digit_division', 'top_ic'),
  remainderDivisionApi: drill('/division/remainder_division', 'top_ic'),
  divisionQuestionsApi: drill('/division/generate_division_questions', 'top_ic'),
}

/** The level-set service; its reply is the list itself. */
export const levelApis = {
  // Neither a terminal in the path nor statistics in the result.
  levelIssueSetApi: async (body: DrillBody) => ({
    items: await post(`${levelSetApi()}/core/gen`, body),
  }),
}
