import { isNil, omitBy } from 'es-toolkit'
import { newQa } from '@/questions/types/qa'
import type { ApiReply } from '@/utils/request'
import { recordsOf } from '@/utils/recordsOf'
import type { SelectedTaskRow, StudentSubHomework, SubHomework } from './schoolTypes'

/** A stored task with all that screens read of it. What it lacks is empty, and can't be played. */
export const wholeTask = (stored?: Partial<SelectedTaskRow> | null) =>
  ({
    ...stored,
    title: stored?.title ?? '',
    data: stored?.data ?? {},
    exercise: { ...newQa(), ...omitBy(stored?.exercise ?? {}, isNil) },
  }) as SelectedTaskRow

interface Homework {
  homework?: { title: string } | null
  subHomework: SubHomework[]
  studentSubHomework?: StudentSubHomework[]
}

/** A reply with a homework, of which a broken part or submission does not hide the others. */
export async function withWholeParts<Data extends Homework>(
  reply: Promise<ApiReply<Data>>,
): Promise<ApiReply<Data>> {
  const { data, ...envelope } = await reply
  return {
    ...envelope,
    data: {
      ...data,
      homework: { title: '', ...omitBy(data.homework ?? {}, isNil) },
      subHomework: recordsOf(data.subHomework).map((part) => ({
        ...part,
        homework_content: wholeTask(part.homework_content),
      })),
      studentSubHomework: recordsOf(data.studentSubHomework ?? []),
    },
  }
}
