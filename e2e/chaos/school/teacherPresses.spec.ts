/*
 * Registers two seeded plays of a teacher pressing everything.
 */
import { playSeeds } from '../playSeeds'
import { pressEveryPage } from './everyPage'
import { playTeacher } from './run'

const pressPages = pressEveryPage('teacher', 'teachers')

playSeeds('every page of a teacher bears all presses', '1', pressPages)
// Wrapped so that the second argument is true for each seed.
playSeeds('a teacher who presses everything works as usual', '2', (seed) => playTeacher(seed, true))
