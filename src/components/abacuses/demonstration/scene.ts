/*
 * Joins the abacus scene with the two hands, so that a command moves its rods at the same time,
 * each with its hand if hands are wanted.
 */
import ground from '@/scenes/components/zhifayanshi_bg_abacus.png'
import { createAbacusScene } from '../abacusScene/scene'
import type { FingerCommand, RodMove } from './groupCommands'
import { handAction } from './handAction'
import { createHands } from './hands'
import { layout } from './layout'

export interface MoveSettings {
  /** Seconds that a move takes. */
  speed: number
  /**
   * With '3' the thumb lowers the lower beads even when the upper bead stays; with others the
   * forefinger does.
   */
  fingerType: string
}

/** The abacus of the demonstrations, with the hands that work it. */
export async function createDemonstrationScene(isDraggable: () => boolean) {
  const scene = await createAbacusScene({ ...layout, ground, isDraggable })
  const hands = createHands(scene)

  async function move(
    { digit, num, hand }: RodMove,
    { speed, fingerType }: MoveSettings,
    showFinder: boolean,
  ) {
    // Worked out before the rod moves, while the scene still gives the digit that it comes from.
    const pushes = handAction(scene.digits()[digit], num, fingerType)
    // A rod that already shows its digit needs no push, and `show` relies on at least one.
    if (showFinder && pushes.length > 0) hands[hand].show(digit, pushes)
    await scene.moveRod(digit, num, speed)
    hands[hand].hide()
  }

  return {
    ...scene,
    /** Ends when all its rods have moved. */
    play: (command: FingerCommand, settings: MoveSettings, showFinder: boolean) =>
      Promise.all(command.map((each) => move(each, settings, showFinder))),
    // Replaces the scene's own reset, spread in above, so that the hands vanish too.
    reset() {
      hands.left.hide()
      hands.right.hide()
      scene.reset()
    },
  }
}
