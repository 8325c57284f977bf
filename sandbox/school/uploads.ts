import { Refusal, send, type Handler } from '../web/http'
import type { GroupCalls } from './calls'
import type { StudentData } from './clientTypes'
import type { School } from './school'
import { refuse } from './checkBody'

const endings = new Map([
  ['image/png', 'png'],
  ['image/jpeg', 'jpg'],
])

/** Where uploaded pictures lie. */
export const UPLOADS = '/files/uploads/'

/** Shows them to anyone who knows their path. */
export const uploads =
  (school: School): Handler =>
  async ({ response, path }) => {
    const file = school.uploads.get(path)
    if (!file) throw new Refusal('404', '图片不存在', 404)
    send(response, { status: 200, body: Buffer.from(await file.arrayBuffer()), type: file.type })
  }

export const uploadCalls = (school: School): GroupCalls => ({
  signedIn: {
    'POST /student/file/put': ({ body }): StudentData<'uploadFile'> => {
      const file: unknown = Object(body).file
      const ending = file instanceof File && endings.get(file.type)
      if (!ending) return refuse('请上传 png 或 jpg 图片')
      const file_url = `${UPLOADS}${school.nextId()}.${ending}`
      school.uploads.set(file_url, file)
      return { file_url }
    },
  },
})
