import { toRaw, type Ref } from 'vue'
import { openState } from './savedState'
import { isRecord } from './stateParts'

type Change<Args extends unknown[]> = (...args: Args) => void

/** Whether a saved value may take the place of a field's first value. */
function fits(initial: unknown, saved: unknown): boolean {
  if (initial === undefined) return true
  if (Array.isArray(initial)) return Array.isArray(saved)
  return isRecord(initial) ? isRecord(saved) : typeof initial === typeof saved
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
   * Restores the fields and keeps them from now on. A saved record is laid over the first one
   * field by field, so that a field that an older version did not know keeps its first value.
   */
  function persist(fields: { systemLocalStore: Ref<boolean> } & Record<string, Ref>) {
    const state = openState(key)
    const entry = parseEntry(key, state.saved)
    for (const [name, field] of Object.entries(fields)) {
      const value = entry[name]
      if (value === undefined || !fits(field.value, value)) continue
      field.value = isRecord(value) && isRecord(field.value) ? { ...field.value, ...value } : value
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

  /** Saves nothing until the function that comes back is called. */
  function suspend() {
    isSuspended = true
    return () => {
      isSuspended = false
    }
  }

  return { mutation, setter, persist, suspend }
}

export type Persistence = ReturnType<typeof createPersistence>
