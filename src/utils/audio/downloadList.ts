import { chunk } from 'es-toolkit'

const WINDOW = 5
const PASSES = 3

/**
 * Loads a list in windows of items that load side by side; what has failed is loaded again in the
 * next pass. Items of one name are one. `report` hears of each that has loaded. With `signal` no
 * further window begins.
 */
export async function downloadList<Item extends { name: string }>(
  list: readonly Item[],
  load: (item: Item) => Promise<void>,
  report: (done: number, total: number) => void,
  signal?: AbortSignal,
) {
  const pending = new Map(list.map((item) => [item.name, item]))

  async function attempt(item: Item) {
    try {
      await load(item)
      pending.delete(item.name)
      report(list.length - pending.size, list.length)
    } catch (error) {
      console.error(String(error))
    }
  }

  for (let pass = 0; pass < PASSES; pass++) {
    for (const window of chunk([...pending.values()], WINDOW)) {
      if (!signal?.aborted) await Promise.all(window.map(attempt))
    }
  }
  if (pending.size > 0) throw new Error('列表未全部缓存成功')
}
