import { countBy, isEqual, uniq } from 'es-toolkit'
import type { School } from '../../../sandbox/school/school'

/** A homework that a teacher has sent out, or tried to. */
export interface Publication {
  title: string
  days: number
  tasks: number
  /** The names of those who get it. */
  students: string[]
  /** The app has said that it is out. */
  isReported: boolean
}

interface Comment {
  /** Title of the homework, which has one student. */
  title: string
  text: string
  /** When it was sent, in milliseconds of the tablet. */
  at: number
  isReported: boolean
}

/** What got no reply may still be done so many milliseconds after it was sent. */
const LATEST = 12_000

/** What a teacher was told, to be compared with what the service knows of it. */
export function createRegister(school: School, forgotten: readonly string[]) {
  const publications: Publication[] = []
  const comments: Comment[] = []
  const given = (title: string) => school.homework.filter((one) => one.title === title)

  function faultOf({ title, days, tasks, students, isReported }: Publication): string | undefined {
    const homework = given(title)
    const starts = uniq(homework.map(({ start }) => start))
    // What was under way when the browser was killed may be there twice.
    const isRepeated = forgotten.some((body) => body.includes(title))
    if (homework.length > starts.length && !isRepeated) return 'is there twice'
    if (starts.length > days) return `is there for ${starts.length} days, and not ${days}`
    if (!isReported) return undefined
    if (starts.length < days) return `is there for ${starts.length} days of ${days}`
    const isWhole = homework.every(
      ({ parts, works }) =>
        parts.length === tasks &&
        isEqual(works.map(({ student }) => student.name).sort(), students.toSorted()),
    )
    return isWhole ? undefined : 'lacks tasks or students'
  }

  function commentFault(title: string): string | undefined {
    const own = comments.filter((one) => one.title === title)
    const last = own.findLastIndex(({ isReported }) => isReported)
    if (last < 0) return undefined
    const isAllowed = ({ isReported, at }: Comment, index: number) =>
      index >= last || (!isReported && own[last].at - at < LATEST)
    const allowed = own.filter(isAllowed).map(({ text }) => text)
    // Who presses everything may have opened another student's answers.
    const isThere = given(title).some(({ works }) =>
      works.some(({ comment }) => allowed.includes(comment)),
    )
    return isThere ? undefined : `lacks the comment ${allowed.join(', or ')}`
  }

  const reckon = () => [
    ...publications.flatMap((one) => {
      const fault = faultOf(one)
      return fault ? `${one.title} ${fault}` : []
    }),
    ...Object.keys(countBy(comments, ({ title }) => title)).flatMap((title) => {
      const fault = commentFault(title)
      return fault ? `${title} ${fault}` : []
    }),
  ]

  return {
    publish: (publication: Publication) => void publications.push(publication),
    comment: (comment: Comment) => void comments.push(comment),
    reckon,
  }
}
