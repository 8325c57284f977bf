import { morning } from '../drawings/morning'
import type { Picture } from './picture'

export const student: Picture[] = [
  { file: 'src/scenes/student/bg_login.jpg', width: 1920, content: morning, quality: 84 },
]
