/*
 * Lists the favicon and the pictures for the static assets and the common components. A key names
 * the file and need not match its drawing: back.png shows quietBack, while back2.png shows back.
 */
import { boy, child, girl, someBoy, someGirl } from '../drawings/child'
import { arrowDown, back, chosen, close, gear, quietBack } from '../drawings/controls'
import { fail, victory } from '../drawings/ending'
import { atBottom, largeAtRight, smallAtRight } from '../drawings/keypads'
import { mark } from '../drawings/mark'
import { lifeLeft, lifeLost } from '../drawings/practice'
import { edit } from '../drawings/sharing'
import { folder, type Picture } from './picture'

const assets = 'src/assets/static'
/**
 * The lists in finger.ts and homework.ts write to this folder too. A name must not occur twice
 * among them, since the picture drawn later would overwrite the earlier one.
 */
const components = 'src/scenes/components'

/** What the front ends have in common. */
export const shared: Picture[] = [
  { file: 'public/favicon.svg', width: 64, content: mark },
  ...folder(assets, 180, { back: quietBack, back2: back, settings: gear, selected2: chosen }),
  ...folder(assets, 640, { layout5: largeAtRight, layout6: smallAtRight, layout7: atBottom }),
  ...folder(assets, 400, { default_header: child }),
  ...folder(components, 1368, { victory, fail }),
  ...folder(components, 60, { zhifayanshi_set_ic_close: close }),
  ...folder(components, 96, { edit }),
  ...folder(components, 72, { pull_ic: arrowDown, love_solid: lifeLeft, love_hollow: lifeLost }),
  ...folder(`${components}/twins`, 400, { avatar_man: boy, avatar_woman: girl }),
  ...folder(`${components}/head_portrait`, 400, {
    head_portrait_boy: someBoy,
    head_portrait_girl: someGirl,
  }),
]
