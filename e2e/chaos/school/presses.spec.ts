import { playSeeds } from '../playSeeds'
import { pressEveryPage } from './everyPage'

const student = pressEveryPage('student', 'students')
const teacher = pressEveryPage('teacher', 'teachers')

playSeeds('every page of a student bears all presses', '1', student)
playSeeds('every page of a teacher bears all presses', '1', teacher)
