import { openDB, type DBSchema, type IDBPDatabase } from 'idb'

const NAME = 'audioCache'
const OBJECTSTORENAME = 'source'
const VERSION = 1

interface Sounds extends DBSchema {
  source: { key: string; value: { key: string; value?: string; createDate: Date } }
}

/** The sounds kept on the device, as data URLs. */
export interface AudioIndexDBCtrl {
  putData(key: string, value: string): Promise<void>
  /** Fails when there is no such sound. */
  readData(key: string): Promise<string>
  delData(key: string): Promise<void>
}

let connection: Promise<IDBPDatabase<Sounds>> | undefined

const forget = () => {
  connection = undefined
}

/** Opens the cache, once for all. Fails when the web view has no database to offer. */
export async function inIndexDB(): Promise<AudioIndexDBCtrl> {
  // An async function, since a missing database fails at once.
  const open = async () =>
    openDB<Sounds>(NAME, VERSION, {
      upgrade(db) {
        if (!db.objectStoreNames.contains(OBJECTSTORENAME)) {
          db.createObjectStore(OBJECTSTORENAME, { keyPath: 'key' })
        }
      },
      terminated: forget,
    })
  connection ??= open()
  connection.catch(forget)
  const db = await connection

  return {
    async putData(key, value) {
      await db.put(OBJECTSTORENAME, { key, value, createDate: new Date() })
    },
    async readData(key) {
      const sound = await db.get(OBJECTSTORENAME, key)
      if (sound?.value === undefined) throw new Error(key)
      return sound.value
    },
    delData: (key) => db.delete(OBJECTSTORENAME, key),
  }
}
