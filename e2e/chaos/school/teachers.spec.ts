import { playSeeds } from '../playSeeds'
import { playTeacher } from './run'

playSeeds('what a teacher has sent is there while things break', '1,2', playTeacher)
