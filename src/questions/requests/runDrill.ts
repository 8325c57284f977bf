import { askable } from '../converters/canBeAsked'
import type { ItemConverter } from '../converters/item'
import { questionSet, questionsOf } from '../converters/questionsOf'
import type { DrillBody } from '../types/drillRequest'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { sliceQa, type Qa } from '../types/qa'
import { authTwins } from '../types/twins'
import { ownEntry } from '@/utils/ownEntry'
import type { DrillApi } from './drillApis'

/** In what the families of drills differ. */
export interface DrillFamily {
  /** Names the drill in the text of a failure. */
  title: string
  apis: Readonly<Record<string, DrillApi>>
  /**
   * The requests that bring twice the questions, for two streams. They are copies: the saved
   * request is run again for the next set and must not grow.
   */
  twinBodies(body: DrillBody): DrillBody[]
  /** The field of the body with the count asked for; without one, the count received matters. */
  count?: string
  /** Makes the questions of an item, where the exercise's own converter does not. */
  convert?: ItemConverter<never>
}

/** For families that ask for a count of questions in a field of its own. */
export const countedIn = (count: string) => ({
  count,
  twinBodies: (body: DrillBody) => [{ ...body, [count]: Number(body[count]) * 2 }],
})

/** Runs the saved request of a drill: new questions each time. */
export async function runDrill(config: ExerciseConfig, family: DrillFamily): Promise<Qa> {
  const { title, apis, count, convert = questionsOf } = family
  const { apiName, apiParams = {} } = config.params ?? {}
  const api = ownEntry(apis, apiName)
  if (!api) throw new Error(`【${title}】系统内部数据传递错误`)

  const isTwins = authTwins(config)
  const bodies = isTwins ? family.twinBodies(apiParams) : [apiParams]
  const replies = []
  for (const body of bodies) replies.push(await api(body))

  const items = replies.flatMap((reply): unknown[] =>
    Array.isArray(reply.items) ? reply.items : [],
  )
  const made = items.flatMap((item) => askable(() => convert(item as never, config)))
  const qa = { ...questionSet(made), statistics: replies[0].statistics }
  const asked = count ? Number(bodies[0][count]) : made.length
  return { ...sliceQa(qa, asked, isTwins), missing: replies[0].missing }
}
