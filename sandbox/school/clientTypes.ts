import type * as student from '../../src/api/student'
import type * as teacher from '../../src/api/teacher'

type DataOf<Call> = Call extends (...given: never[]) => Promise<{ data: infer Data }> ? Data : never

/** What the student app expects of a call, by the name that the call has there. */
export type StudentData<Name extends keyof typeof student> = DataOf<(typeof student)[Name]>
/** The same for the teacher app. */
export type TeacherData<Name extends keyof typeof teacher> = DataOf<(typeof teacher)[Name]>
