/*
 * Binds the winter ground and the pictures for sharing to their files and widths; the ground is a
 * JPEG with a quality, the others become PNGs through folder().
 */
import { certificate } from '../drawings/certificate'
import { poster } from '../drawings/poster'
import { toEveryone, toFriends } from '../drawings/sharing'
import { winter } from '../drawings/winter'
import { folder, type Picture } from './picture'

const scenes = 'src/scenes/student'

export const homework: Picture[] = [
  { file: `${scenes}/bg_winter.jpg`, width: 1920, content: winter, quality: 84 },
  // The app writes on these two in their own pixels.
  ...folder(scenes, 750, { share_bg: poster }),
  ...folder('src/scenes/components', 1760, { share2_bg: certificate }),
  ...folder(scenes, 194, { friend_ic: toFriends, circle_ic: toEveryone }),
]
