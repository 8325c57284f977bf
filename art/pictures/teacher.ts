/*
 * Binds the drawings of the teacher scenes to files and widths: two JPEG grounds with a quality,
 * then PNGs through folder(), where menu brings its own file names as the keys of its record.
 */
import { lesson, paleHills } from '../drawings/lesson'
import { leftOfTitle, menu, rightOfTitle } from '../drawings/menu'
import { emptyBox, published } from '../drawings/publishing'
import { folder, type Picture } from './picture'

const scenes = 'src/scenes/teacher'

export const teacher: Picture[] = [
  { file: `${scenes}/LogIn_bg.jpg`, width: 1920, content: lesson, quality: 84 },
  { file: `${scenes}/bg.jpg`, width: 1920, content: paleHills, quality: 84 },
  ...folder(`${scenes}/main`, 88, menu),
  ...folder(scenes, 450, {
    TitleDecoration_line_left: leftOfTitle,
    TitleDecoration_line_right: rightOfTitle,
  }),
  ...folder(scenes, 576, { noneData: emptyBox, publishComplete: published }),
]
