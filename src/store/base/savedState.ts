import { createDiskCopy, type DiskCopy } from './diskCopy'
import { joinParts, partsOf } from './stateParts'

/** Milliseconds. No screen waits longer for a database that does not answer. */
const PATIENCE = 5000
const STEP = 250
/** The part of the disk copy that is no field. */
const REVISION = ''

const copies = new Map<string, DiskCopy>()
/** What the database has that is newer than local storage. */
const newerEntries = new Map<string, { revision: number; text: string }>()

const revisionKey = (key: string) => `${key}.revision`
const revisionOf = (key: string) => Number(localStorage.getItem(revisionKey(key)) ?? 0)

/**
 * Waits for the database. When a page wakes, its timers are due before it hears what it has asked for: so
 * a sleep counts as one step, however long it was.
 */
const inTime = <Reply>(reply: Promise<Reply>) =>
  new Promise<Reply>((resolve, reject) => {
    let left = PATIENCE
    const watch = setInterval(() => {
      left -= STEP
      if (left > 0) return
      clearInterval(watch)
      reject(new Error('The database does not answer'))
    }, STEP)
    void reply.then(resolve, reject).finally(() => clearInterval(watch))
  })

/**
 * Finds the newest state that this device has under a key, before a store reads it. Local storage
 * reaches the disk up to minutes late: after a killed app, or an empty battery, it is an old state
 * that comes back, while the copy in the database is complete.
 */
export async function findNewestState(key: string) {
  const copy = createDiskCopy(key)
  // What is saved from now on goes there as soon as it can be reached, also after a failure.
  copies.set(key, copy)
  try {
    const parts = new Map(await inTime(copy.read()))
    const revision = Number(parts.get(REVISION) ?? 0)
    parts.delete(REVISION)
    if (revision > revisionOf(key)) newerEntries.set(key, { revision, text: joinParts(parts) })
  } catch (error) {
    console.error(`The state ${key} comes from local storage alone:`, String(error))
  }
}

/** The state as it was saved, and the function that saves it: here at once, on the disk soon. */
export function openState(key: string) {
  const newer = newerEntries.get(key)
  newerEntries.delete(key)
  let revision = newer?.revision ?? revisionOf(key)

  function save(state: Record<string, unknown>) {
    const parts = partsOf(state)
    // Larger than any before, also where the last one is not known.
    revision = Math.max(Date.now(), revision + 1)
    try {
      localStorage.setItem(key, joinParts(parts))
      localStorage.setItem(revisionKey(key), String(revision))
    } catch (error) {
      console.error(`The state ${key} cannot be stored:`, String(error))
    }
    parts.set(REVISION, String(revision))
    void copies.get(key)?.write(parts)
  }

  return { saved: newer?.text ?? localStorage.getItem(key), save }
}
