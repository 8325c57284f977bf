import type { Id, Page } from '@/api/schoolTypes'
import { getClassLists, getStudentList, homeworkList } from '@/api/teacher'
import { recordsOf } from '@/utils/recordsOf'
import { loadHomework } from '../review/loadWork'
import { questionsIn, type SentDay } from './sentDays'

const ROWS = 100

/** Year, month and day. Servers write them in ways of their own. */
const dayIn = (time: unknown) =>
  /(\d{4})\D*(\d\d?)\D*(\d\d?)/.exec(String(time))?.slice(1).map(Number).join()

/** The rows of all pages. The server may send fewer a page than it is asked for. */
async function allRows<Row>(load: (page: number) => Promise<{ data: { list: Page<Row> } }>) {
  const rows: Row[] = []
  for (let page = 1; ; page++) {
    const { data, total } = (await load(page)).data.list
    rows.push(...data)
    if (data.length === 0 || !(total > rows.length)) return recordsOf(rows)
  }
}

async function hasQuestions(homework: string, questions: string) {
  const { subHomework } = await loadHomework(homework)
  return questionsIn(subHomework.map((part) => part.homework_content)) === questions
}

/** Asks the server which students of a day have got it. */
export async function whoHas({ classId, student, ...day }: SentDay): Promise<Id[]> {
  const { lists } = (await getClassLists()).data
  const ownClass = recordsOf(lists.data).find(({ id }) => String(id) === String(classId))
  // Without a status the list may lack what has not begun.
  const homework = await allRows((page) => homeworkList({ page, limit: ROWS, status: 0 }))
  const alike = homework.filter(
    ({ title, classes, start_time }) =>
      title === day.title &&
      classes?.classes_name === ownClass?.name &&
      dayIn(start_time) === dayIn(day.start_time),
  )
  const has = new Set<string>()
  for (const homework_id of alike.map(({ id }) => String(id))) {
    if (!(await hasQuestions(homework_id, day.questions))) continue
    const rows = await allRows((page) =>
      getStudentList({ homework_id, page: String(page), limit: ROWS }),
    )
    for (const { student_id } of rows) has.add(String(student_id))
  }
  return student.filter((id) => has.has(String(id)))
}
