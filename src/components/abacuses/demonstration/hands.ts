import { Container, Sprite, Texture } from 'pixi.js'
import type { AbacusScene } from '../abacusScene/scene'
import { loadTexture } from '../abacusScene/textures'
import type { Hand } from './groupCommands'
import type { Push } from './handAction'
import { handLayout, mirrored } from './handLayout'

const pictures = import.meta.glob<string>('/src/scenes/finger/*.png', {
  eager: true,
  import: 'default',
})

/** Where a hand that works rod 0 is placed, by the fingers that it uses. */
const places = {
  thumbfore: { right: 330, left: -110, y: 205 },
  thumb: { right: 330, left: -110, y: 325 },
  fore: { right: 340, left: -120, y: 190 },
}
const ROD_STEP = 82

/** From the middle of a bead to that of the fingertip that pushes it. */
const BEHIND = 25

const { palm, finger, knuckles } = handLayout
const fingers = ['thumb', 'fore'] as const

function createHand(hand: Hand, scene: AbacusScene, textures: Record<string, Texture>) {
  /** Nothing is seen of what has not loaded. */
  const picture = (name: string) =>
    textures[pictures[`/src/scenes/finger/${hand}_${name}.png`]] ?? Texture.EMPTY
  const side = hand === 'right' ? 1 : -1

  function part({ width, height, y }: { width: number; height: number; y: number }, x: number) {
    const anchor = { x: mirrored(hand, x, width) / width, y: y / height }
    return new Sprite({ anchor, width, height })
  }

  const sprites = { thumb: part(finger, finger.knuckle), fore: part(finger, finger.knuckle) }
  const back = part(palm, palm.x)
  for (const name of fingers) sprites[name].position.set(side * knuckles[name].x, knuckles[name].y)
  const container = new Container({ visible: false, children: [back, sprites.thumb, sprites.fore] })
  scene.above.addChild(container)

  /** Turns and stretches a finger so that its tip lies behind the bead. */
  function reach(rod: number, { finger: name, bead, isUp }: Push) {
    const sprite = sprites[name]
    const to = scene.placeOf(rod, bead)
    const x = side * (to.x - container.x - sprite.x)
    const y = side * (to.y + (isUp ? BEHIND : -BEHIND) - container.y - sprite.y)
    sprite.rotation = Math.atan2(-y, -x)
    sprite.width = (finger.width * Math.hypot(x, y)) / (finger.knuckle - finger.tip)
  }

  return {
    /** Works a rod until it is hidden; the fingertips ride on the beads. */
    show(rod: number, pushes: Push[]) {
      const place = places[pushes.length > 1 ? 'thumbfore' : pushes[0].finger]
      container.position.set(place[hand] + ROD_STEP * rod, place.y)
      back.texture = picture('palm')
      for (const name of fingers) {
        const push = pushes.find((each) => each.finger === name)
        const pose = push ? (push.isUp ? 'up' : 'down') : 'rest'
        sprites[name].texture = picture(`${name}_${pose}`)
        sprites[name].rotation = 0
        sprites[name].width = finger.width
      }
      container.onRender = () => pushes.forEach((push) => reach(rod, push))
      container.visible = true
      scene.draw()
    },
    hide() {
      container.visible = false
      scene.draw()
    },
  }
}

/** The two hands that work the abacus of a scene. It does without them until they have loaded. */
export function createHands(scene: AbacusScene) {
  const textures: Record<string, Texture> = {}
  for (const address of Object.values(pictures)) {
    loadTexture(address).then(
      (texture) => (textures[address] = texture),
      (error) => console.error('A part of a hand cannot be shown:', String(error)),
    )
  }
  return {
    left: createHand('left', scene, textures),
    right: createHand('right', scene, textures),
  }
}
