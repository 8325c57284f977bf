import type { BeadStep, RodTarget } from './beadSteps'

export type Hand = 'left' | 'right'

export interface RodMove extends RodTarget {
  hand: Hand
}

/** Rods that move at the same time. */
export type FingerCommand = RodMove[]

const move = ({ digit, num }: RodTarget, hand: Hand): RodMove => ({ digit, num, hand })

/** The own rod first, the farthest two together. A borrow is taken before the own rod is lowered. */
function carryCommands(step: BeadStep): FingerCommand[] {
  const chain = [step, ...step.pdList]
  const moves = chain.map((target, i) => move(target, i === chain.length - 1 ? 'left' : 'right'))
  const commands = [...moves.slice(0, -2).map((alone) => [alone]), moves.slice(-2)]
  return step.currVal.startsWith('-') ? commands.reverse() : commands
}

/** Both hands take the rods in pairs from the highest; a carry or borrow ends a pair early. */
function inPairs(steps: BeadStep[]): FingerCommand[] {
  const commands: FingerCommand[] = []
  let pending: FingerCommand = []
  for (const [index, step] of steps.entries()) {
    const isLast = index === steps.length - 1
    if (step.digitType === 'jt') {
      commands.push(pending, ...carryCommands(step))
      pending = []
      continue
    }
    // The only digit seen of a longer number, whose others were cut, is its first one.
    const isCut = steps.length === 1 && step.currVal.replace(/[^1-9]/g, '').length > 1
    pending.push(move(step, (pending.length === 1 || isLast) && !isCut ? 'right' : 'left'))
    if (pending.length === 2 || isLast) {
      commands.push(pending)
      pending = []
    }
  }
  return commands.filter((command) => command.length > 0)
}

/** Which rods move together, and with which hands. */
export function groupCommands(steps: BeadStep[], fingering: string): FingerCommand[] {
  if (fingering === '1') return inPairs(steps)
  return steps.flatMap((step, index) => {
    if (step.digitType === 'jt') return carryCommands(step)
    const isFirst = fingering === '4' && step.digitType === 'bs' && index === 0
    return [[move(step, isFirst ? 'left' : 'right')]]
  })
}
