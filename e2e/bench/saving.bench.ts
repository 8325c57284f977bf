/*
 * Adds one answer at a time to the app's store, with a paper of 200 questions already in it, and
 * times each until the page is free for its next task. The queue is emptied after each answer, so
 * it doesn't grow and the times stay comparable.
 */
import { mean } from 'es-toolkit'
import type {} from '../pages/practice'
import type { Budget } from './budget'
import { openPages } from './pages'

const QUESTIONS = 200

/** Queues answers while a paper is held, and notes how long one keeps the page busy on average. */
export default async function measure(): Promise<Budget[]> {
  const { open, close } = await openPages()
  const page = await open('practice')
  await page.waitForFunction(() => 'practice' in window)

  const times = await page.evaluate(async (count) => {
    const { store } = window.practice
    const list = Array.from({ length: 10 }, (_, row) => 1234.5 * (row + 1))
    const data = { exerciseMode: 'plminus', calcType: 'watchheartcal' } as const
    const metadata = { title: '看心算', data }
    const questions = Array.from({ length: count }, (_, questionId) => ({
      questionId,
      content: { list },
      metadata,
    }))
    store.SET_QUESTIONS({ scheduleId: 1, round: 1, questions })

    const { port1, port2 } = new MessageChannel()
    const nextTask = () =>
      new Promise((resolve) => {
        // A message comes as a task of its own, after the promise callbacks that the answer has
        // set off, so their work is counted too.
        port1.onmessage = resolve
        port2.postMessage('')
      })
    const times: number[] = []
    for (const { questionId } of questions) {
      const answer = { answer: '7', start: '', end: '', scheduleId: 1 }
      const answeredAt = performance.now()
      store.addAnswer({ ...answer, questionId: String(questionId) })
      await nextTask()
      times.push(performance.now() - answeredAt)
      store.SET_TRAIN_ANSWERS([])
      // What emptying the queue sets off gets 20 ms to pass, outside the measured time.
      await new Promise((resolve) => setTimeout(resolve, 20))
    }
    return times
  }, QUESTIONS)
  await close()

  return [{ what: 'saving the state', figure: mean(times), limit: 4, unit: 'ms' }]
}
