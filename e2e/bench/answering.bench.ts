/*
 * Plays a paper of 200 questions on its own keypad in a built page, and turns the waits into two
 * budgets. All timing happens inside the page, so no round trip to the test process counts. Each
 * turn awaits a settled frame, presses a digit, then confirms it, which brings up the next
 * question.
 */
import type {} from '../pages/practice'
import { percentile99, type Budget } from './budget'
import { openPages } from './pages'

const QUESTIONS = 200

/** Answers a paper, and notes how long each key and each confirmation takes, in milliseconds. */
export default async function measure(): Promise<Budget[]> {
  const { open, close } = await openPages()
  const page = await open('practice')
  await page.waitForFunction(() => 'practice' in window)

  const { keys, questions } = await page.evaluate(async (count) => {
    const { exercise, start, store } = window.practice
    const rows = Array.from({ length: count }, (_, index) => String(1000 + index))
    const held = rows.map((row) => ({ questionId: row, content: { list: rows.slice(0, 10) } }))
    store.SET_QUESTIONS({ scheduleId: 1, round: 1, questions: held })
    await start([exercise(rows, { options: { duration: 0.05 } })])

    /** The moment at which the page shows `selector` with another text than `before`. */
    const change = (selector: string, before?: string | null) =>
      new Promise<number>((resolve) => {
        const observer = new MutationObserver(() => {
          const text = document.querySelector(selector)?.textContent
          if (text === undefined || text === before) return
          observer.disconnect()
          resolve(performance.now())
        })
        observer.observe(document.body, { subtree: true, childList: true, characterData: true })
      })
    const painted = () =>
      new Promise<number>((resolve) => {
        // Frame callbacks run before the frame is drawn. A message posted from one arrives as a
        // later task, so the time taken there includes that frame's style and layout.
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve(performance.now())
        requestAnimationFrame(() => port2.postMessage(''))
      })
    const press = (caption: string) => {
      const key = [...document.querySelectorAll('.key')].find(
        ({ textContent }) => textContent.trim() === caption,
      )
      for (const type of ['pointerdown', 'pointerup']) {
        key?.dispatchEvent(new PointerEvent(type, { pointerId: 1, bubbles: true }))
      }
    }

    const keys: number[] = []
    const questions: number[] = []
    // The last question has no successor to wait for, so 200 questions give 199 pairs of figures.
    // Their 99th percentile is the 198th in order: one outlier is forgiven, a second counts.
    for (let index = 0; index < count - 1; index++) {
      if (!document.querySelector('output')) await change('output')
      await painted()
      // The observer has to be in place before the key goes down, or the change could pass unseen
      // and the wait would never end.
      const digit = change('output', '')
      const pressedAt = performance.now()
      press('7')
      keys.push((await digit) - pressedAt)

      const number = change('.number')
      const confirmedAt = performance.now()
      press('确定')
      await number
      questions.push((await painted()) - confirmedAt)
    }
    return { keys, questions }
  }, QUESTIONS)
  await close()

  return [
    { what: 'key press to the digit', figure: percentile99(keys), limit: 16.7, unit: 'ms' },
    { what: '确定 to the next question', figure: percentile99(questions), limit: 50, unit: 'ms' },
  ]
}
