/** Who sets a drill up: a student who practises it, or a teacher who gives it as a task. */
export type Role = 'student' | 'teacher'
