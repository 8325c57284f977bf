/** Milliseconds without a byte: in a crowded hall a connection can die without a word. */
const PATIENCE = 10_000

/** A file that the app needs did not come. It may do so at another try. Its message is none for the user. */
export class LostFile extends Error {
  override readonly name = 'LostFile'
}

/** This page won't get it, though the server answers. A page that is loaded anew may. */
export class BlockedFile extends LostFile {}

/** The device's own files need no network, and some web views can't fetch them. */
export const isRemote = (address: string) =>
  new URL(address, document.baseURI).protocol.startsWith('http')

/** Such a request, unlike `fetch`, watches its time by itself. */
const ask = (address: string) =>
  new Promise<Blob | undefined>((resolve, reject) => {
    const call = new XMLHttpRequest()
    const fail = () => {
      // A server with a newer version has this one's files no more.
      const Failure = call.status === 404 ? BlockedFile : LostFile
      reject(new Failure(`${address} did not come (${call.status})`))
    }
    let start = 0
    call.onloadstart = ({ timeStamp }) => (start = timeStamp)
    call.onprogress = ({ timeStamp }) => (call.timeout = timeStamp - start + PATIENCE)
    call.onload = () => (call.status === 200 ? resolve(call.response as Blob) : fail())
    call.onerror = fail
    call.ontimeout = () => resolve(undefined)
    call.open('GET', address)
    call.responseType = 'blob'
    call.timeout = PATIENCE
    call.send()
  })

/** Gets a file. A request that stays without an answer is dropped, and made once more. */
export async function fetchFile(address: string): Promise<Blob> {
  const file = (await ask(address)) ?? (await ask(address))
  if (!file) throw new LostFile(`${address} stays without an answer`)
  return file
}

/** Waits as long for what the browser does with files that it has. */
export const inTime = <Result>(work: Promise<Result>) =>
  new Promise<Result>((resolve, reject) => {
    // The browser keeps this time by itself, too.
    const watch = document.documentElement.animate([], PATIENCE)
    watch.onfinish = () => reject(new BlockedFile('A file has come, but does not load'))
    work.then(resolve, reject).finally(() => watch.cancel())
  })

/** Does a work once for each address, and again only after it has failed. */
export function once<Result>(work: (address: string) => Promise<Result>) {
  const results = new Map<string, Promise<Result>>()
  return (address: string) => {
    const known = results.get(address)
    if (known) return known
    const result = work(address)
    results.set(address, result)
    result.catch(() => results.delete(address))
    return result
  }
}
