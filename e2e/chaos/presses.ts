import type { Device } from './device'
import type { Dice } from './plan'

/** The way to a server that does not exist. */
const OTHER_SERVER = '[aria-label="选择服务器"], .el-drawer'
/** What a child who plays its paper does of its own will. */
export const OWN_WILL = `${OTHER_SERVER}, .practiceFrame .confirm, .trainings li .push-button, .result .push-button`

const [WIDTH, HEIGHT] = [1280, 800]

interface Place {
  x: number
  y: number
}

/** Runs in the page: the middles of all that can be pressed. */
function findTargets(): Place[] {
  const targets = document.querySelectorAll('button, input, label, [role=button], .beadIcon')
  return [...targets]
    .map((target) => target.getBoundingClientRect())
    .map(({ left, top, width, height }) => ({ x: left + width / 2, y: top + height / 2 }))
    .filter(({ x, y }) => document.elementFromPoint(x, y))
}

/** Runs in the page: what is spared feels no finger. What players do of their own will is scripted. */
function spare(selector: string) {
  const page = window as { spared?: string }
  const isGuarded = page.spared !== undefined
  page.spared = selector
  if (isGuarded) return

  function guard(event: Event) {
    const isSpared = (event.target as Element | null)?.closest?.(page.spared!)
    if (!event.isTrusted || !isSpared) return
    event.stopImmediatePropagation()
    if (event.type === 'click') event.preventDefault()
  }
  for (const type of ['pointerdown', 'pointerup', 'touchstart', 'touchend', 'mousedown', 'click']) {
    addEventListener(type, guard, { capture: true })
  }
}

/** Runs in the page: the device's back key, unless it would leave the app. */
function goBack() {
  if (navigation.canGoBack) history.back()
}

/** Presses whatever is there, or anywhere, once or many times, and the device's back key. */
export async function pressAround({ page }: Device, dice: Dice, spared = OTHER_SERVER) {
  if (dice.onceIn(5)) await page.evaluate(goBack).catch(() => {})
  for (let places = dice.between(1, 6); places > 0; places--) {
    const anywhere = { x: dice.between(0, WIDTH - 1), y: dice.between(0, HEIGHT - 1) }
    // A press may make the page load anew.
    const targets = await page.evaluate(findTargets).catch(() => [])
    const place = dice.onceIn(3) || targets.length === 0 ? anywhere : dice.pick(targets)
    for (let taps = dice.pick([1, 1, 2, 4]); taps > 0; taps--) {
      const isGuarded = await page.evaluate(spare, spared).then(
        () => true,
        () => false,
      )
      if (isGuarded) await page.touchscreen.tap(place.x, place.y)
    }
  }
}
