import type { FileRecord, Id } from '../../src/api/competition/types'
import { sameId } from '../sameId'
import type { World } from '../world'
import { textsOf, type Area } from './call'

type Owner = { id: Id; picture?: string }

/** Those who own the files of each `objectType`. */
const owners = new Map<string, (world: World) => Owner[]>([
  ['1', ({ organisers }) => organisers],
  ['11', ({ people }) => people.flatMap(({ players }) => players)],
])

/** Lists of files. The files themselves stand under their `uri`. */
export const fileCalls = (world: World): Area => ({
  open: {
    'GET /file/local/:id/open': ({ params, query }): FileRecord[] => {
      const candidates = owners.get(textsOf(query, 'objectType').objectType)?.(world) ?? []
      const picture = candidates.find(({ id }) => sameId(id, params.id))?.picture
      return picture ? [{ uri: `/files/${picture}` }] : []
    },
  },
})
