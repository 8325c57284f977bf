import { playSeeds } from '../playSeeds'
import { playStudents } from './run'

/**
 * Among them: every trouble, lost replies to saves that have arrived, homework and stages, students who
 * leave something behind, or nothing.
 */
const SEEDS = '3,4,7,15'

playSeeds('no result is lost while things break', SEEDS, playStudents)
