import { playSeeds } from '../playSeeds'
import { playStudents } from './run'

/** Among them: every trouble, homework and stages, students who leave something behind, or nothing. */
const SEEDS = '3,4,7'

playSeeds('no result is lost while things break', SEEDS, playStudents)
