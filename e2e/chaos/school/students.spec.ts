import { playSeeds } from '../playSeeds'
import { playStudents } from './run'

playSeeds('no result is lost while things break', '1,2', playStudents)
