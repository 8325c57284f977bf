import { openDB, type DBSchema, type IDBPDatabase } from 'idb'
import type { Parts } from './stateParts'

interface Copy extends DBSchema {
  parts: { key: string; value: string }
}

/** Milliseconds after which a state that found no room is written again. */
const RETRY = 1000

/**
 * A copy of a state in IndexedDB, which is on the disk within milliseconds. Only the parts that
 * have changed are written; together, so that the copy is always one moment's state.
 */
export function createDiskCopy(name: string) {
  let connection: Promise<IDBPDatabase<Copy>> | undefined
  /** What the database holds; not known before it is read, nor after a failure. */
  let stored: Parts | undefined
  let latest: Parts | undefined
  let isWriting = false
  let retry: ReturnType<typeof setTimeout> | undefined

  const connect = () =>
    (connection ??= openDB<Copy>(name, 1, {
      upgrade: (db) => void db.createObjectStore('parts'),
      terminated: () => (connection = undefined),
    }))

  async function read(): Promise<Parts> {
    const { store } = (await connect()).transaction('parts')
    const [names, texts] = await Promise.all([store.getAllKeys(), store.getAll()])
    stored = new Map(names.map((part, index) => [part, texts[index]]))
    return stored
  }

  async function writeChanges(parts: Parts) {
    // Strict: on the disk itself, in case the battery goes.
    const change = (await connect()).transaction('parts', 'readwrite', { durability: 'strict' })
    const { store } = change
    const steps: Promise<unknown>[] = stored ? [] : [store.clear()]
    for (const [part, text] of parts) {
      if (stored?.get(part) !== text) steps.push(store.put(text, part))
    }
    for (const part of stored?.keys() ?? []) if (!parts.has(part)) steps.push(store.delete(part))
    // iPads of 2021 have no such call: there the change ends by itself, a little later.
    change.commit?.()
    await Promise.all([...steps, change.done])
    stored = parts
  }

  /** Keeps a state from now on. Nobody waits for it; what comes meanwhile goes with the next. */
  async function write(parts: Parts) {
    latest = parts
    if (isWriting) return
    isWriting = true
    // All changes of one event make one step on the disk.
    await Promise.resolve()
    while (latest) {
      const next: Parts = latest
      latest = undefined
      clearTimeout(retry)
      try {
        await writeChanges(next)
      } catch (error) {
        if (stored) console.error(`The state ${name} does not reach the disk:`, String(error))
        stored = undefined
        connection = undefined
        // There may be room again before anything else changes.
        retry = setTimeout(() => void write(next), RETRY)
      }
    }
    isWriting = false
  }

  return { read, write }
}

export type DiskCopy = ReturnType<typeof createDiskCopy>
