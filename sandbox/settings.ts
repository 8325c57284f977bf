import { join } from 'node:path'
import { loadEnv } from 'vite'

/** Folder of the project. */
export const projectRoot = join(import.meta.dirname, '..')

/** Vite's mode of the client that belongs to this service. */
export const CLIENT_MODE = 'sandbox'

const settings = loadEnv(CLIENT_MODE, projectRoot, 'APP_')

/** A setting that the service shares with its client. */
export function setting(name: string): string {
  const value = settings[name]
  if (!value) throw new Error(`The setting ${name} is missing (see .env.${CLIENT_MODE})`)
  return value
}
