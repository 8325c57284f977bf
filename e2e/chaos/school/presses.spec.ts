/*
 * Declares one test for each kind of user by default: the text '1' or '2' names a seed, not a
 * number of runs, and CHAOS_SEEDS replaces it.
 */
import { playSeeds } from '../playSeeds'
import { pressEveryPage } from './everyPage'
import { playStudents, playTeacher } from './run'

const student = pressEveryPage('student', 'students')
const teacher = pressEveryPage('teacher', 'teachers')

playSeeds('every page of a student bears all presses', '1', student)
playSeeds('every page of a teacher bears all presses', '1', teacher)
playSeeds('students who press everything play as usual', '2', (seed) => playStudents(seed, true))
playSeeds('a teacher who presses everything works as usual', '2', (seed) => playTeacher(seed, true))
