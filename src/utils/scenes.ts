import { mapValues } from 'es-toolkit'

/*
 * Pictures that are chosen at run time. They travel inside the bundle: a question's time may start
 * with its first frame, and no bead may come after that.
 */
const classroom = import.meta.glob<string>(
  '/src/scenes/classroom/{point,zhuzi,zizhuchuti_skill}/*.png',
  { eager: true, query: '?inline', import: 'default' },
)

/**
 * Loaded ahead, and kept: else iPads take 50 ms to read a picture when it is first shown, and the
 * abacus jumps.
 */
const pictures = mapValues(classroom, (address) => {
  const picture = new Image()
  picture.src = address
  return picture
})

/** The picture "zhuzi/grape" of the classroom folder. */
export const classroomPicture = (name: string): string | undefined =>
  pictures[`/src/scenes/classroom/${name}.png`]?.src
