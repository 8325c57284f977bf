import type { Drawing } from '../hand/drawing'
import { fill, form, inside, move } from '../hand/light'
import { lettering } from '../hand/lettering'
import { palette, type Tones } from '../hand/palette'
import { box, ellipse } from '../hand/shapes'

const { brown, wood } = palette

const field = box(18, 18, 274, 268, 30)

/** A card of the practice menu. `subject` is 200 wide and high and stands on the field's floor. */
export const practiceCard = (name: string, ground: Tones, subject: string): Drawing => ({
  size: [310, 390],
  body:
    form(box(2, 2, 306, 386, 44), wood, 5, 9) +
    fill(field, ground.light) +
    inside(field, fill(ellipse(155, 300, 230, 92), ground.mid)) +
    move(45, 40, subject, 1.1) +
    lettering(name, 155, 350, name.length > 4 ? 46 : 50, brown.mid),
})
