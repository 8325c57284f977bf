import { card, titlePlate } from '../drawings/boards'
import { back } from '../drawings/controls'
import { evenfall } from '../drawings/evenfall'
import { morning } from '../drawings/morning'
import { challenge, games, homework, practice, settings } from '../drawings/studentMenu'
import { folder, type Picture } from './picture'

const scenes = 'src/scenes/student'

const grounds = { bg_login: morning, bg_setting: evenfall }

export const student: Picture[] = [
  ...Object.entries(grounds).map(([name, content]) => ({
    file: `${scenes}/${name}.jpg`,
    width: 1920,
    content,
    quality: 84,
  })),
  ...folder(scenes, 120, { 'arrow-left-circle': back }),
  ...folder(`${scenes}/main`, 160, {
    myWork_ic: homework,
    oneLessonOnePractice_ic: challenge,
    abacusApplication_ic: practice,
    intellectGame_ic: games,
    set_ic: settings,
  }),
  ...folder(`${scenes}/OneLessonOnePractice`, 545, { OneLessonOnePractice_title_bg: titlePlate }),
  ...folder(`${scenes}/set`, 2080, { bg_card: card(1734, 986) }),
]
