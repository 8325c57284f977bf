import type { Page } from '@playwright/test'
import { newQaInfo } from '../src/questions/types/qaInfo'
import { exercise, open, speedBar, start, type Config } from './exercises'
import { expect, test } from './parts'

test.describe.configure({ mode: 'default' })

const LONG = '9876543219876'
const DECIMALS = '-123456789012.123456'
const MANY = Array.from({ length: 12 }, (_, row) => (row % 3 ? '' : '-') + LONG).join(' ')
const working = {
  ...newQaInfo('x'),
  isDislocation: true,
  disCol: ['98765432', '08', '16', '24', '32', '40'],
}
/** Beside its one-digit answers stands what they have to be like. */
const params = { calsName: '估商训练' }

/** Everything stays as long as a test needs it. */
const stay = { stayduration: 60, duration: 60, rollupduration: 60 }
const rolling = { ...stay, rollupdirect: 'column' }
const flash = (options: object): Config => ({
  calcType: 'lightningcal',
  options: { ...stay, ...options },
})

/** What is played, its rows, and by what one sees that it is there. */
const cases: [config: Config, rows: string, shown: string][] = [
  [flash({ showImage: true }), DECIMALS, '.numberBox'],
  [flash({ imagestrokes: 1 }), DECIMALS, '.symbolBox'],
  [flash({ disturb: 'barrier' }), DECIMALS, '.barrierContent'],
  [flash({ twins: true }), `-${LONG}`, '.numberInfo'],
  [flash({ twins: true, stayduration: 0.1, duration: 0.1 }), '1', '.textBox'],
  [flash({ disturb: 'roll', rollupduration: 0.1, ...speedBar }), MANY, '.numRow.active'],
  [{ calcType: 'watchheartcal', options: { ...rolling, ...speedBar } }, MANY, '.sum'],
  [{ calcType: 'watchheartcal', options: stay }, MANY, '.sum'],
  [{ calcType: 'marathon', options: rolling }, MANY, '.sum'],
  [{ calcType: 'marathon', exerciseMode: 'multidrill', options: stay }, '1 x2', '.eqLine'],
  [
    { calcType: 'listenheartcal', exerciseMode: 'multidrill', options: { showImage: true } },
    `${LONG} x2`,
    '.line',
  ],
  [{ calcType: 'listenheartcal', options: { showImage: true } }, DECIMALS, '.line'],
  [
    { calcType: 'kanzhuxieshu', options: { ...stay, ...speedBar, isFlicker: true } },
    LONG,
    '.beads',
  ],
  [{ calcType: 'twins', options: { speed: 0 } }, MANY, '.pair .number'],
  [{ calcType: 'twins', options: { speed: 0 } }, '1', '.textBox'],
  [{ calcType: 'drawbead' }, LONG, '.quRow'],
]

/** Runs in the page: things that lie over each other, or are cut off. */
function findFaults() {
  /** Rows pass everywhere in these, and are cut off at their edges. */
  const PASSED = '.rollContainer, .equationLayout:not(.default)'
  interface Thing {
    name: string
    element: Element
    box: DOMRect
  }

  // What sweeps by is whole half-way.
  for (const motion of document.getAnimations()) {
    motion.pause()
    motion.currentTime = Number(motion.effect?.getComputedTiming().duration) / 2
  }

  /** A number is less high than its line. */
  function written(text: Node, element: Element): Thing {
    const range = document.createRange()
    range.selectNode(text)
    const { x, y, width, height } = range.getBoundingClientRect()
    const box = element.closest('.main')
      ? new DOMRect(x, y + height * 0.29, width, height * 0.64)
      : new DOMRect(x, y, width, height)
    return { name: text.textContent ?? '', element, box }
  }

  const things = Array.from(
    document.querySelectorAll(`.modeFrame :is(button, img:not(.point), ${PASSED})`),
    (element): Thing => ({
      name: element.className || element.tagName,
      element,
      box: element.getBoundingClientRect(),
    }),
  )
  const texts = document.createTreeWalker(
    document.querySelector('.modeFrame')!,
    NodeFilter.SHOW_TEXT,
  )
  while (texts.nextNode()) {
    const { currentNode } = texts
    const element = currentNode.parentElement
    if (currentNode.textContent?.trim() && element && !element.closest('button')) {
      things.push(written(currentNode, element))
    }
  }

  /** What is left of a thing by everything that clips it. */
  function clipped({ element, box }: Thing): DOMRect {
    let [left, top, right, bottom] = [box.left, box.top, box.right, box.bottom]
    for (let outer = element.parentElement; outer; outer = outer.parentElement) {
      if (getComputedStyle(outer).overflowY === 'visible' && outer !== document.body) continue
      const clip = outer.getBoundingClientRect()
      ;[left, top] = [Math.max(left, clip.left), Math.max(top, clip.top)]
      ;[right, bottom] = [Math.min(right, clip.right), Math.min(bottom, clip.bottom)]
    }
    return new DOMRect(left, top, Math.max(right - left, 0), Math.max(bottom - top, 0))
  }

  const seen = things.filter(
    ({ element }) =>
      getComputedStyle(element).visibility === 'visible' && !element.parentElement?.closest(PASSED),
  )
  const cut = seen.filter((thing) => {
    const { width, height } = clipped(thing)
    return thing.box.width - width > 1 || thing.box.height - height > 1
  })
  const covered = seen.flatMap(({ name, box }, index) =>
    seen
      .slice(index + 1)
      .filter(
        ({ box: other }) =>
          Math.min(box.right, other.right) - Math.max(box.left, other.left) > 1 &&
          Math.min(box.bottom, other.bottom) - Math.max(box.top, other.top) > 1,
      )
      .map((other) => `${name} and ${other.name} lie over each other`),
  )
  return [...cut.map(({ name }) => `${name} is cut off`), ...covered]
}

for (const [width, height, keyboardLayout] of [
  [1280, 800, 1],
  [1024, 768, 2],
  [2560, 1440, 1],
]) {
  test.describe(`at ${width} × ${height}`, () => {
    test.use({ viewport: { width, height } })

    test('nothing covers a number, a row or a bead', async ({ page }) => {
      test.setTimeout(180_000)
      await page.clock.install()
      await open(page)
      // A number is measured once, and here it comes sooner than its font would.
      await page.evaluate(() => {
        const { fontFamily } = getComputedStyle(document.body)
        return document.fonts.load(`1em ${fontFamily}`, '0123456789,.-').then(() => undefined)
      })
      await page.evaluate((layout) => {
        const { store } = window.practice
        Object.assign(store.userInfo, { keyboardLayout: layout })
        store.SET_PATTERN(2)
        store.SET_COMPETITIONNAME('全国少年儿童珠心算大赛华东赛区总决赛（小学甲组）')
      }, keyboardLayout)

      for (const [config, rows, shown] of cases) {
        const qaInfo = config.exerciseMode && [working]
        await start(
          page,
          exercise({ params, ...config }, [rows], {
            questions1: [rows.split(' ')],
            answers: ['5'],
            answers1: ['5'],
            qaInfo,
          }),
        )
        await giveAnswers(page)
        await page.clock.runFor(4000)
        await expect(page.locator(shown).first()).toBeVisible()
        await expect(page.locator('.typed:not(:has(.note))')).toHaveCount(0)
        const faults = await page.evaluate(findFaults)
        expect.soft(faults, `${JSON.stringify(config)} ${rows}`).toEqual([])
      }
    })
  })
}

/** The answers that a child sees again while it types the next one. */
const giveAnswers = (page: Page) =>
  page.evaluate((answer) => {
    const { userAnswers, userAnswers1 } = window.practice.frame.current!.exercise.qa
    userAnswers[0] = userAnswers1[0] = answer
  }, LONG)
