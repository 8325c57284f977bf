import { playSeeds } from '../playSeeds'
import { playSchool } from './run'

playSeeds('no result is lost while things break', '1,2', playSchool)
