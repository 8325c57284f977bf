/*
 * Gathers the secrets that travel during a journey and reads back what the page has stored, so
 * that a test can search the one for the other. noteSecrets has to be called before the requests
 * it should hear, and its set goes on growing; keptBy is a picture of one moment.
 */
import type { BrowserContext, Page } from '@playwright/test'

/** Collects what a journey must not leave behind: all that opens an account or the storage. */
export function noteSecrets(context: BrowserContext, password: string) {
  const secrets = new Set([password])
  context.on('response', async (response) => {
    // A token may arrive in an answer or leave with a request. The prefix is cut off, because
    // storage may hold the bare token.
    for (const { authorization } of [response.headers(), response.request().headers()]) {
      if (authorization) secrets.add(authorization.replace('Bearer ', ''))
    }
    // Noted in the form in which it was sent; a request without a body gives null, hence the empty
    // object.
    const { password } = (response.request().postDataJSON() ?? {}) as { password?: string }
    if (password) secrets.add(password)
    if (!response.url().includes('/tts/credentials')) return
    const { body } = await response.json()
    secrets.add(body.secretKey).add(body.token)
  })
  return secrets
}

/** All that the page keeps on the device. */
export const keptBy = (page: Page) =>
  page.evaluate(async () => {
    const settled = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result)
        request.onerror = () => reject(request.error)
      })
    const kept: unknown[] = [{ ...localStorage }, { ...sessionStorage }, document.cookie]
    for (const { name = '' } of await indexedDB.databases()) {
      // Without a version number, open takes the database as it stands and starts no upgrade.
      const database = await settled(indexedDB.open(name))
      const names = [...database.objectStoreNames]
      const stores = names.map((store) => database.transaction(store).objectStore(store))
      kept.push(...(await Promise.all(stores.map((store) => settled(store.getAll())))))
      database.close()
    }
    return JSON.stringify(kept)
  })
