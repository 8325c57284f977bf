/*
 * Loads the pictures and the label font, builds the rods and returns the controls of a finished
 * scene. Moves by hand, which come from dragBeads, and moves by program, which come through
 * moveRod, both end in `move`, which keeps its running tween in `moves`. While that set holds
 * anything, no new drag can start. Drawing is always asked for through `draw`, so several changes
 * in one frame cost one rendering.
 */
import { range } from 'es-toolkit'
import { gsap } from 'gsap'
import { Container, Sprite } from 'pixi.js'
import { digitToBeads } from '@/utils/abacusDigits'
import { prepareFont } from '@/utils/fonts'
import { beadPictures, markedBead, type BeadSkin } from './beadPictures'
import { dragBeads } from './dragBeads'
import { createDrawing } from './drawing'
import { beadY, type AbacusLayout } from './layout'
import { createRod, LABEL_FONT, type Rod } from './rod'
import { loadTexture } from './textures'

export interface SceneRecord extends AbacusLayout {
  /** Address of the picture behind the beads. */
  ground: string
  /** Whether beads can be moved by hand; asked at each press. */
  isDraggable: () => boolean
}

export type AbacusScene = Awaited<ReturnType<typeof createAbacusScene>>

/**
 * An abacus on a canvas, told by a record. The canvas is drawn only when something changes: who
 * changes something in the layer `above` the beads calls `draw`.
 */
export async function createAbacusScene(record: SceneRecord) {
  const stage = new Container()
  // The font has to be there before createRod makes the labels, or they could be drawn in a
  // fallback font.
  const [ground, marked, drawing] = await Promise.all([
    loadTexture(record.ground),
    loadTexture(markedBead),
    createDrawing(stage, record),
    prepareFont(LABEL_FONT, ['0123456789']),
  ])
  const { canvas, draw, placeOf } = drawing

  const above = new Container()
  const aConfig = range(record.rods).map((index) => createRod(record, index))
  const beads = aConfig.flatMap(({ sList, text }) => [...sList, text])
  // Later children cover earlier ones: the ground goes first, and the layer for callers last.
  stage.addChild(
    new Sprite({ texture: ground, width: record.width, height: record.height }),
    ...beads,
    above,
  )
  // Index 0 is the upper bead, so 1 is the first lower one. Each marked rod must be below `rods`.
  const markedBeads = record.marked.map((rod) => aConfig[rod].sList[1])
  for (const bead of markedBeads) bead.texture = marked

  let skin: BeadSkin | undefined

  async function setSkin(name: BeadSkin) {
    skin = name
    const texture = await loadTexture(beadPictures[name])
    // Another skin may have been chosen during the load; without this check a slow picture would
    // replace the newer one.
    if (skin !== name) return
    for (const bead of aConfig.flatMap(({ sList }) => sList))
      if (!markedBeads.includes(bead)) bead.texture = texture
    draw()
  }

  const moves = new Set<gsap.core.Tween>()

  /** Ends with the move, and never if that is dropped. */
  async function move(rod: Rod, digit: number, seconds: number, ease: string) {
    const counts = digitToBeads(digit)
    const tween = gsap.to(rod.sList, {
      // GSAP calls this with the index of the target, which is here the index of the bead on its
      // rod.
      y: (bead: number) => beadY(record, bead, counts[bead]),
      duration: seconds,
      ease,
      onUpdate: draw,
    })
    moves.add(tween)
    // Set before the beads arrive, so `digits` tells where a rod is going, while its label waits
    // for the end.
    rod.currentNumber = digit
    await tween.then()
    moves.delete(tween)
    rod.text.text = String(digit)
    draw()
  }

  function drop() {
    for (const tween of moves) tween.kill()
    moves.clear()
  }

  const hand = dragBeads({
    canvas,
    record,
    aConfig,
    draw,
    place: placeOf,
    canStart: () => !moves.size && record.isDraggable(),
    letGo: (rod, digit, seconds) => void move(rod, digit, seconds, 'elastic.inOut(1, 0.75)'),
  })

  return {
    canvas,
    above,
    draw,
    setSkin,
    digits: () => aConfig.map(({ currentNumber }) => currentNumber),
    /** The middle of a bead. */
    placeOf: (rod: number, bead: number) => aConfig[rod].sList[bead].position,
    isMoving: () => moves.size > 0,
    async moveRod(rod: number, digit: number, seconds: number) {
      // A rod that is already on its way to this digit counts as being there, so the call ends
      // without waiting.
      if (aConfig[rod].currentNumber !== digit) await move(aConfig[rod], digit, seconds, 'none')
    },
    pause: () => moves.forEach((tween) => tween.pause()),
    resume: () => moves.forEach((tween) => tween.resume()),
    drop,

    /** All rods show 0, whatever was going on. */
    reset() {
      // Tweens and drag go first, as either could still shift the beads after they are put back to
      // rest.
      drop()
      hand.cancel()
      for (const rod of aConfig) {
        rod.currentNumber = 0
        rod.sList.forEach((sprite, bead) => (sprite.y = record.rest[bead]))
        rod.text.text = '0'
      }
      draw()
    },

    destroy() {
      drop()
      // Makes a setSkin that is still loading return early, before it touches destroyed sprites.
      skin = undefined
      // The textures survive this, as other scenes share them.
      stage.destroy({ children: true })
      drawing.destroy()
    },
  }
}
