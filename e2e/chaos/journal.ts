/** What tablets tell that are used together. */
export const createStory = () => ({
  lines: [] as { time: number; text: string }[],
  faults: [] as string[],
})

/**
 * What happens, by the time of the tablet, and what of it must not happen. The name tells the lines of
 * a tablet from those of others in its story.
 */
export function createJournal(time: number, { lines, faults } = createStory(), name = '') {
  const journal = {
    /** The tablet's time, in milliseconds. Its clock may be wrong, and be put right. */
    time,
    /** Milliseconds that have really passed. */
    passed: 0,
    faults,
    pass(milliseconds: number) {
      journal.time += milliseconds
      journal.passed += milliseconds
    },
    note(line: string) {
      const text = name + line
      // The app may say the same many times.
      if (text !== lines.at(-1)?.text) lines.push({ time: journal.time, text })
    },
    fail(fault: string) {
      if (journal.faults.includes(fault)) return
      journal.faults.push(fault)
      journal.note(`FAULT: ${fault}`)
    },
    /** The whole story. What concerns a question of the faults is marked. */
    tell(faults: readonly string[]): string {
      const questions = faults.flatMap((fault) => fault.match(/\d{13}/g) ?? [])
      const story = lines.map(({ time, text }) => {
        const isMarked = questions.some((id) => text.includes(id))
        return `${isMarked ? '>>>' : '   '} ${new Date(time).toISOString().slice(11, 23)} ${text}`
      })
      return [...faults, '', ...story].join('\n')
    },
  }
  return journal
}

export type Journal = ReturnType<typeof createJournal>
