/*
 * Shows the questions of a contest event or training page by page to callers with the preview
 * token. The paper is made anew for each request and nothing is stored.
 */
import { contestEvents, trainings } from '../contest/events'
import { makeQuestions } from '../contest/paper'
import { randomFrom } from '../contest/questions'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import type { World } from '../world'
import { textsOf, type Area } from './call'

/** The questions of an event, for whoever holds a link to its preview. */
export const previewCalls = ({ previewToken }: World): Area => ({
  open: {
    'GET /question': ({ token, query }) => {
      if (token !== previewToken) throw new Refusal('401', '预览链接已失效', 401)
      const fields = textsOf(query, 'eventId', 'competitionType', 'pageNum', 'pageSize')
      const event = [...contestEvents, ...trainings].find(({ id }) => sameId(id, fields.eventId))
      if (!event) throw new Refusal('100506', '比赛项目不存在')

      let lastId = 0
      // Ids count from 1 in each request, and the random source depends only on the event's id.
      const source = { random: randomFrom(event.id), nextId: () => (lastId += 1) }
      const rows = makeQuestions(event, source).map(({ row }) => row)
      const size = Number(fields.pageSize)
      // Pages count from 1: page 3 with 20 rows starts at (3 - 1) * 20 = 40.
      const start = (Number(fields.pageNum) - 1) * size
      return { data: rows.slice(start, start + size), total: rows.length }
    },
  },
})
