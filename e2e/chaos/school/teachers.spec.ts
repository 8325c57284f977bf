/*
 * Plays a teacher's work amid faults; playSeeds alone decides playTeacher's arguments.
 */
import { playSeeds } from '../playSeeds'
import { playTeacher } from './run'

playSeeds('what a teacher has sent is there while things break', '11,45', playTeacher)
