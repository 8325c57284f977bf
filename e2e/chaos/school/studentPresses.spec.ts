/*
 * Runs the presses of a student's app twice: on its pages, and during a whole play.
 */
import { playSeeds } from '../playSeeds'
import { pressEveryPage } from './everyPage'
import { playStudents } from './run'

const pressPages = pressEveryPage('student', 'students')

playSeeds('every page of a student bears all presses', '1', pressPages)
playSeeds('students who press everything play as usual', '2', (seed) => playStudents(seed, true))
