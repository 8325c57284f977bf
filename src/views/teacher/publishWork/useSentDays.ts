import { delay } from 'es-toolkit'
import { computed, shallowRef, watch, type Ref } from 'vue'
import type { AddTaskPayload, SelectedTaskRow } from '@/api/schoolTypes'
import { addTask } from '@/api/teacher'
import { useTeacherStore } from '@/store/teacher'
import { isNotDone } from '@/utils/serverFailure'
import { publishingDays, type WorkConfig } from './publishingDays'
import { leftDays, questionsIn, type SentDay } from './sentDays'
import { whoHas } from './whoHas'

/** Milliseconds for which the server may still be busy with a call whose reply is lost. */
const LATENESS = 10_000
/** Milliseconds after which no reply is awaited any more. */
const LONGEST_WAIT = 50_000

export interface Homework {
  workConfig: WorkConfig
  target_student: AddTaskPayload['target_student']
  selectedTaskList: SelectedTaskRow[]
}

interface Options {
  homework: Readonly<Ref<Homework>>
  /** All that the next visit needs to go on. */
  fields: Record<string, Ref>
  isUnfinished: () => boolean
}

/**
 * The days of a homework that have left for the server. With the form they are on the device until all
 * are out, so that no way back, no lost reply and no new start sends one twice.
 */
export function useSentDays({ homework, fields, isUnfinished }: Options) {
  const sent = shallowRef<SentDay[]>([])
  const kept = { ...fields, sent }
  const draft = useTeacherStore().openDraft('publishWork', kept, isUnfinished)
  // Until a day is out, nobody looks through all the tasks at every change.
  const published = () => sent.value.length > 0 && Object.values(kept).map(({ value }) => value)
  watch(published, (fields) => fields && draft.save(), { deep: true })

  const days = computed(() => publishingDays(homework.value.workConfig))
  const left = computed(() => leftDays(days.value, homework.value.target_student, sent.value))

  function replace(former?: SentDay, day?: SentDay) {
    const others = sent.value.filter((one) => one !== former)
    sent.value = day ? [...others, day] : others
    draft.save()
  }

  /** The server has taken a day, for these students at least. */
  const confirm = (day: SentDay, student = day.student) =>
    replace(day, { ...day, student, questions: '', isTaken: true })

  /** Notes a day before it leaves, and what has become of it. `tasks` are as in the note. */
  async function post(homework: AddTaskPayload, tasks: number[]) {
    const { title, start_time, end_time, target_student, selected_task_list } = homework
    const day = {
      ...{ title, start_time, end_time, ...target_student, tasks },
      questions: questionsIn(selected_task_list),
      lostAt: Date.now() + LONGEST_WAIT,
      isTaken: false,
    }
    replace(undefined, day)
    try {
      await addTask(homework)
    } catch (error) {
      replace(day, isNotDone(error) ? undefined : { ...day, lostAt: Date.now() })
      throw error
    }
    confirm(day)
  }

  async function look(day: SentDay) {
    let student = await whoHas(day)
    const rest = Math.min(day.lostAt + LATENESS - Date.now(), LATENESS)
    if (student.length < day.student.length && rest > 0) {
      await delay(rest)
      student = await whoHas(day)
    }
    // The teacher may have begun anew.
    if (!sent.value.includes(day)) return
    if (student.length > 0) confirm(day, student)
    else replace(day)
  }

  let looking: Promise<void> | undefined
  async function lookForAll() {
    const next = () => sent.value.find(({ isTaken }) => !isTaken)
    for (let day = next(); day; day = next()) await look(day)
  }

  return {
    draft,
    sent,
    /** The days of the form. */
    days,
    /** What of them has not reached every ticked student. */
    left,
    post,
    /** Asks the server for the days whose replies are missing. */
    settle: () => (looking ??= lookForAll().finally(() => (looking = undefined))),

    /** Places of the tasks whose present questions have gone out. */
    usedTasks: () => sent.value.flatMap(({ tasks }) => tasks),
    /** All tasks have new questions, or only that at one place. */
    renew(place?: number) {
      const isOld = (one: number) => place !== undefined && one !== place
      sent.value = sent.value.map((day) => ({ ...day, tasks: day.tasks.filter(isOld) }))
    },
    /** The homework is out, or given up. */
    forget() {
      sent.value = []
      draft.drop()
    },
  }
}

export type SentDays = ReturnType<typeof useSentDays>
