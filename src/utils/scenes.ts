/*
 * Pictures that are chosen at run time. They travel inside the bundle: a question's time may start
 * with its first frame, and no bead may come after that.
 */
const classroom = import.meta.glob<string>(
  '/src/scenes/classroom/{point,zhuzi,zizhuchuti_skill}/*.png',
  { eager: true, query: '?inline', import: 'default' },
)

/** The picture "zhuzi/grape" of the classroom folder. */
export const classroomPicture = (name: string): string | undefined =>
  classroom[`/src/scenes/classroom/${name}.png`]
