/**
 * The front ends of this code base. A route table belongs to the first row whose root route it
 * holds at its top level.
 */
export const FRONT_ENDS = [
  { root: 'classroomIndex', storeKey: 'korvani-ketang', terminal: 'ketang', scale: 'window' },
  { root: 'testpaperIndex', storeKey: 'korvani-chuti', terminal: 'chuti', scale: 'window' },
  { root: 'student', storeKey: 'korvani-student', terminal: 'student', scale: 'page' },
  { root: 'teacher', storeKey: 'korvani-teacher', terminal: 'teacher', scale: 'page' },
  { root: 'competition', storeKey: 'korvani-competition', terminal: 'ketang', scale: 'page' },
] as const

export type FrontEnd = (typeof FRONT_ENDS)[number]

export function frontEndOf(routes: readonly { name?: unknown }[]): FrontEnd | undefined {
  return FRONT_ENDS.find(({ root }) => routes.some((route) => route.name === root))
}
