import { playSeeds } from '../playSeeds'
import { playStudents } from './run'

/** Among them: every trouble, homework and stages, two students on one tablet. */
const SEEDS = '6,42,44'

playSeeds('no result is lost while things break', SEEDS, playStudents)
