import type { Trouble } from './troubles'

/** What a child does of its own will, and a server that does not exist. */
const MEANT =
  '.practiceFrame .confirm, .trainings li .push-button, .result .push-button, .el-drawer'

/** Runs in the page: the middles of all that can be pressed. */
function findTargets(meant: string) {
  const elements = [
    ...document.querySelectorAll('button, a, input, label, [role=button], .beadIcon'),
  ]
  return elements
    .filter((element) => element.checkVisibility() && !element.closest(meant))
    .map((element) => {
      const { left, top, width, height } = element.getBoundingClientRect()
      return [left + width / 2, top + height / 2] as const
    })
}

/** Runs in the page. */
const isFree = ({ x, y, meant }: { x: number; y: number; meant: string }) =>
  !document.elementFromPoint(x, y)?.closest(meant)

/** An impatient child presses what it finds, or anything, once or many times. */
export const pressTroubles: Record<string, Trouble> = {
  async presses({ device, dice }) {
    for (let places = dice.between(1, 6); places > 0; places--) {
      const { page } = device
      // A press may make the page load anew.
      const targets = await page.evaluate(findTargets, MEANT).catch(() => [])
      const anywhere = [dice.between(0, 1279), dice.between(0, 799)] as const
      const [x, y] = dice.onceIn(3) || targets.length === 0 ? anywhere : dice.pick(targets)
      if (x < 0 || y < 0 || x >= 1280 || y >= 800) continue
      for (let taps = dice.pick([1, 1, 2, 4]); taps > 0; taps--) {
        const isOpen = await page.evaluate(isFree, { x, y, meant: MEANT }).catch(() => false)
        if (isOpen) await page.touchscreen.tap(x, y)
      }
    }
  },
}
