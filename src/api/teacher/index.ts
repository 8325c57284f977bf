/*
 * Holds the calls of the teachers' app: classes, students, homework, certificates and stored
 * tasks. Each function fixes method, path and types over one shared `call`, and leaves the query
 * or body as the caller made it. Replies with lists go through `lists` or `pages`, which replace a
 * null list or page by an empty one, and the two homework details go through `withWholeParts` too.
 * Calls that change something return the bare reply, so a screen has to fetch its list again to
 * see the effect.
 */
import { schoolApi } from '@/config/settings'
import { accountCalls, callsTo, type CallOptions } from '../accountCalls'
import { withWholeParts } from '../homeworkParts'
import { listCalls, NO_ROWS } from '../lists'
import type {
  ActionOrderItem,
  AddTaskPayload,
  HomeworkStudentRow,
  Id,
  Page,
  SelectedTaskRow,
  StudentOverviewRow,
  StudentSituationRow,
  StudentStatisticalRecord,
  TeacherHomeworkDetail,
  UpgradeInfo,
  UserTaskRecord,
} from '../schoolTypes'
import type * as Server from './types'

const call = callsTo(schoolApi, '/teacher')
/**
 * Both use the `call` above, so lists are asked for under the same `/teacher` prefix.
 */
const { lists, pages } = listCalls(call)

export const { login, logout, getUserInfo, updateUserInfo, setPwd } =
  accountCalls<Server.TeacherUserInfo>(call)

/** The teacher's organisation. */
export const getPersonal = (options?: CallOptions) =>
  call<Server.InstitutionInfo | null>('GET', '/setting/getPersonal', undefined, options)

/**
 * The data may be null, and it is passed on like that.
 */
export const getVersion = () => call<UpgradeInfo | null>('GET', '/upgrade/getVersion')

/** The teaching orders of the bead formulas. */
export const getActionLists = (options?: CallOptions) =>
  lists<{ list: ActionOrderItem[] }>('/actionOrder/list', { list: [] }, undefined, options)

// Classes and their students.

/** Without a page: all of them. */
export const getClassLists = (query?: { page: number; limit: number }, options?: CallOptions) =>
  lists<{ lists: Page<Server.TeacherClassRecord> }>(
    '/classes/index',
    { lists: NO_ROWS },
    query,
    options,
  )

/**
 * The empty value mirrors the nesting of the reply: with `info: { student: null }` the caller gets
 * an empty list. When `info` itself is null it stays null, as it is not a list.
 */
export const classDetail = (query: { id: Id }, options?: CallOptions) =>
  lists<{ info: { student: Server.ClassStudentRecord[] } }>(
    '/classes/detail',
    { info: { student: [] } },
    query,
    options,
  )

export const addClass = (form: { name: string }) => call('POST', '/classes/save', form)

/**
 * The id is a text here, while `delClass` takes an `Id`, which may also be a number.
 */
export const editClass = (form: { id: string; name: string }) =>
  call('PUT', '/classes/update', form)

/**
 * The server takes a list, but the type `[Id]` allows exactly one class for each call.
 */
export const delClass = (ids: { id: [Id] }) => call('DELETE', '/classes/delete', ids)

/** The account exists already. */
export const addStudent = (form: { account: string; classes_id: string }) =>
  call('POST', '/student/save', form)

export const editStudent = (form: { id: string; nickname: string }) =>
  call('PUT', '/student/update', form)

/**
 * Takes one id in a list like `delClass`, but goes out as a POST.
 */
export const delStudent = (ids: { id: [Id] }) => call('POST', '/student/delete', ids)

// Homework.

export const homeworkList = (query: Server.HomeworkQuery, options?: CallOptions) =>
  pages<Server.TeacherHomeworkItem>('/homework/list', query, options)

/**
 * `withWholeParts` gives each reply a `homework` and a `studentSubHomework`, here usually an empty
 * title and an empty list. The type doesn't name them; the title to show is the one on the detail
 * itself.
 */
export const homeworkDetail = (query: { id: string }) =>
  withWholeParts(lists<TeacherHomeworkDetail>('/homework/detail', { subHomework: [] }, query))

/**
 * `page` is a text and `limit` a number, unlike in `homeworkList`, where both are numbers.
 */
export const getStudentList = (
  query: { homework_id: string; page: string; limit: number },
  options?: CallOptions,
) => pages<HomeworkStudentRow>('/homework/getStudentList', query, options)

/**
 * The tasks travel whole inside the homework, in `selected_task_list`, and not as ids of stored
 * tasks.
 */
export const addTask = (homework: AddTaskPayload) => call('POST', '/homework/save', homework)

export const homeworkCancel = (homework: { id: Id }) => call('POST', '/homework/cancel', homework)

export const redoHomework = (homework: { id: Id }) =>
  call('POST', '/homework/redoHomework', homework)

// Students and their work.

export const viewStudents = (
  query: Server.DateRange & { page: string; limit: number; key?: string },
  options?: CallOptions,
) => pages<StudentOverviewRow>('/student/list', query, options)

/**
 * `is_comment` has to be given even when all rows are wanted; the empty text stands for that.
 */
export const viewStudentSituation = (query: Server.StudentSituationQuery, options?: CallOptions) =>
  pages<StudentSituationRow>('/studentHomework/list', query, options)

/**
 * The reply is one record without lists, so it needs no filling and uses `call` directly.
 */
export const viewStudentStatistical = (
  query: Server.DateRange & { id: Id },
  options?: CallOptions,
) => call<StudentStatisticalRecord>('GET', '/student/detail', query, options)

/**
 * The same two steps as in `homeworkDetail`, but with one student's submissions. A null
 * `subHomework` becomes empty first, then tasks and answers are made whole, so a submission
 * without content has two empty answer lists.
 */
export const viewStudentDetail = (query: { id: string; student_id: string }) =>
  withWholeParts(
    lists<Server.StudentHomeworkReview>('/studentHomework/detail', { subHomework: [] }, query),
  )

export const submitComment = (comment: { id: Id; evaluate: string }) =>
  call('POST', '/studentHomework/submitComment', comment)

// Certificates.

export const getRewardList = (query: { page: number; limit: number }, options?: CallOptions) =>
  pages<Server.CustomReward>('/user/getRewardList', query, options)

export const createReward = (texts: Server.RewardTexts) => call('POST', '/user/createReward', texts)

/**
 * Takes a bare id, where the deletions of classes and students take a list.
 */
export const deleteReward = (reward: { id: Id }) => call('DELETE', '/user/deleteReward', reward)

/**
 * One certificate can go to several students in a single call.
 */
export const awardsReward = (award: { student_ids: Id[]; reward_id: Id }) =>
  call('POST', '/student/awards', award)

// Tasks that were published, to be used again.

export const userTaskList = (query: { page: number; limit: number }, options?: CallOptions) =>
  pages<UserTaskRecord>('/userTask/list', query, options)

/**
 * Stores the whole task as `content`. `userTaskUpdate` can later change its title, but not its
 * questions.
 */
export const userTaskSave = (task: { content: SelectedTaskRow }) =>
  call('POST', '/userTask/save', task)

/** Locks a task, or unlocks it. */
export const lockTask = (task: { id: Id }) => call('POST', '/userTask/lockTask', task)

export const userTaskUpdate = (task: { id: Id; title: string }) =>
  call('POST', '/userTask/update', task)
