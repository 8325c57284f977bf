import { askable } from '@/utils/exercise/convert/canBeAsked'
import type { ItemConverter } from '@/utils/exercise/convert/item'
import { questionSet, questionsOf } from '@/utils/exercise/convert/questionsOf'
import type { DrillBody, DrillRequest } from '@/utils/exercise/drillRequest'
import type { ExerciseConfig } from '@/utils/exercise/exerciseConfig'
import { sliceQa, type Qa } from '@/utils/exercise/qa'
import { authTwins } from '@/utils/exercise/twins'
import { ownEntry } from '@/utils/ownEntry'
import { ServerFailure } from '@/utils/serverFailure'
import type { DrillApi } from './drillApis'

/** What a builder makes of a drill's settings; empty when it refuses them. */
export type BuiltRequest = Partial<Pick<DrillRequest, 'apiParams' | 'apiName'>>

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

const NO_QUESTIONS = '没有生成题目，请调整设置后再试'

async function generate(config: ExerciseConfig, family: DrillFamily): Promise<Qa> {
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
  if (made.length === 0) throw new Error(NO_QUESTIONS)
  const qa = { ...questionSet(made), statistics: replies[0].statistics }
  return sliceQa(qa, count ? Number(bodies[0][count]) : made.length, isTwins)
}

/** Why there are no questions. Where a server said nothing itself, its failure holds program text. */
function reasonOf(error: unknown): string {
  const text = error instanceof Error ? error.message : String(error)
  if (!(error instanceof ServerFailure) || /\p{Script=Han}/u.test(text)) return text
  return error.isLost ? '与服务器断开连接' : NO_QUESTIONS
}

/** Runs the saved request of a drill: new questions each time, or a failure to show. */
export async function runDrill(config: ExerciseConfig, family: DrillFamily): Promise<Qa> {
  try {
    return await generate(config, family)
  } catch (error) {
    throw new Error(`Error: ${reasonOf(error)}`, { cause: error })
  }
}
