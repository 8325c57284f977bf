import { withTimeout } from 'es-toolkit'
import { createDiskCopy, type DiskCopy } from './diskCopy'
import { joinParts, partsOf } from './stateParts'

/** No screen waits longer for a database that does not answer. */
const PATIENCE = 5000
/** The part of the disk copy that is no field. */
const REVISION = ''

const copies = new Map<string, DiskCopy>()
/** Entries of which the database has a newer state than local storage. */
const newerEntries = new Map<string, string>()

const revisionKey = (key: string) => `${key}.revision`
const revisionOf = (key: string) => Number(localStorage.getItem(revisionKey(key)) ?? 0)

/**
 * Finds the newest state that this device has under a key, before a store reads it. Local storage
 * reaches the disk up to minutes late: after a killed app, or an empty battery, it is an old state
 * that comes back, while the copy in the database is complete.
 */
export async function findNewestState(key: string) {
  const copy = createDiskCopy(key)
  try {
    const parts = new Map(await withTimeout(copy.read, PATIENCE))
    const revision = Number(parts.get(REVISION) ?? 0)
    parts.delete(REVISION)
    if (revision > revisionOf(key)) newerEntries.set(key, joinParts(parts))
    copies.set(key, copy)
  } catch (error) {
    console.error(`The state ${key} is kept in local storage alone:`, String(error))
  }
}

/** The state as it was saved, and the function that saves it: here at once, on the disk soon. */
export function openState(key: string) {
  const saved = newerEntries.get(key) ?? localStorage.getItem(key)
  newerEntries.delete(key)
  let revision = revisionOf(key)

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

  return { saved, save }
}
