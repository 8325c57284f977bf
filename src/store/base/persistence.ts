import { useEventListener } from '@vueuse/core'
import { mapValues } from 'es-toolkit'
import { toRaw, type Ref } from 'vue'
import { openState } from './savedState'
import { isRecord } from './stateParts'

type Change<Args extends unknown[]> = (...args: Args) => void

/** Ids come as numbers or as texts, and servers send null for what they don't know. */
const isPlain = (value: unknown) => value === null || ['number', 'string'].includes(typeof value)

/** What was saved, as deep as it has the shape of the first value, and that where it has not. */
function layOver(first: unknown, saved: unknown): unknown {
  if (saved === undefined) return first
  if (first === undefined || (isPlain(first) && isPlain(saved))) return saved
  if (isRecord(first) && isRecord(saved)) {
    return { ...saved, ...mapValues(first, (value, name) => layOver(value, saved[name])) }
  }
  const isAlike = typeof first === typeof saved && Array.isArray(first) === Array.isArray(saved)
  return isAlike && saved !== null ? saved : first
}

function parseEntry(key: string, saved: string | null): Record<string, unknown> {
  try {
    const entry: unknown = JSON.parse(saved ?? '{}')
    if (isRecord(entry)) return entry
    console.error(`The stored state ${key} is no record; starting afresh`)
  } catch (error) {
    console.error(`The stored state ${key} cannot be read; starting afresh:`, String(error))
  }
  return {}
}

/**
 * Keeps chosen fields of a store in one local-storage entry. The entry is written after every
 * mutation; what an action sets without one reaches it with the next.
 */
export function createPersistence(key: string) {
  let save = () => {}
  let isSuspended = false

  const mutation =
    <Args extends unknown[]>(change: Change<Args>): Change<Args> =>
    (...args) => {
      change(...args)
      if (!isSuspended) save()
    }

  /** The mutation that puts its payload into one field. */
  const setter = <T>(field: Ref<T>) =>
    mutation((value: T) => {
      field.value = value
    })

  /**
   * Restores the fields and keeps them from now on. What an older version did not know, or saved in
   * another shape, keeps its first value; all around it is restored.
   */
  function persist(fields: { systemLocalStore: Ref<boolean> } & Record<string, Ref>) {
    const state = openState(key)
    const entry = parseEntry(key, state.saved)
    for (const [name, field] of Object.entries(fields)) {
      if (entry[name] == null) continue
      const first: unknown = toRaw(field.value)
      const value = layOver(first, entry[name])
      // The id of a user may have been saved as a number.
      field.value = typeof first === 'string' ? String(value) : value
    }

    save = () => {
      // Raw values: reading every question of a paper through Vue's proxies takes milliseconds.
      state.save(
        fields.systemLocalStore.value
          ? Object.fromEntries(
              Object.entries(fields).map(([name, { value }]) => [name, toRaw(value)]),
            )
          : { systemLocalStore: false },
      )
    }
  }

  /**
   * Follows what other tabs of the app do to these fields. Each tab saves its whole state, and would
   * else undo what the others have saved since.
   */
  function share(fields: Record<string, Ref>) {
    useEventListener('storage', (change) => {
      if (change.key !== key) return
      const entry = parseEntry(key, change.newValue)
      for (const [name, field] of Object.entries(fields)) {
        field.value = layOver(toRaw(field.value), entry[name])
      }
    })
  }

  /** Saves nothing until the function that comes back is called. */
  function suspend() {
    isSuspended = true
    return () => {
      isSuspended = false
    }
  }

  return { mutation, setter, persist, share, suspend }
}

export type Persistence = ReturnType<typeof createPersistence>
