import { chunk } from 'es-toolkit'

const WINDOW = 5
const PASSES = 3

/**
 * Loads a list in windows of items that load side by side. A window in which one fails is loaded
 * again in the next pass, as far as its items are still missing by then. Items of one name are one.
 * `report` hears of each item of a window that has loaded, and of the end of every window.
 */
export async function downloadList<Item extends { name: string }>(
  list: readonly Item[],
  load: (item: Item) => Promise<void>,
  report: (done: number, total: number) => void,
) {
  const pending = new Set(list.map(({ name }) => name))
  const tell = () => report(list.length - pending.size, list.length)

  for (let pass = 0; pass < PASSES && pending.size > 0; pass++) {
    for (const window of chunk(list, WINDOW)) {
      const missing = window.filter(({ name }) => pending.has(name))
      try {
        await Promise.all(missing.map(load))
        for (const { name } of missing) {
          pending.delete(name)
          tell()
        }
      } catch (error) {
        console.error(String(error))
      }
      tell()
    }
  }
  if (pending.size > 0) throw new Error('列表未全部缓存成功')
}
