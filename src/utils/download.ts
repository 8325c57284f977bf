import axios, { type AxiosRequestConfig } from 'axios'
import { debounce } from 'es-toolkit'

/** Milliseconds without a byte: in a crowded hall a connection can die without a word. */
const PATIENCE = 10_000
/** Milliseconds that a file may take on a slow line. */
const LONGEST = 30_000

/**
 * Gets a file. Browsers have only six connections to a server, unless it speaks HTTP/2: a request that is
 * given up is ended too, or it would keep one from the answers.
 */
export async function download<Data>(url: string, options: AxiosRequestConfig) {
  const request = new AbortController()
  const watch = debounce(() => request.abort(), PATIENCE)
  watch()
  try {
    return await axios.get<Data>(url, {
      ...options,
      timeout: LONGEST,
      signal: request.signal,
      onDownloadProgress(progress) {
        watch()
        options.onDownloadProgress?.(progress)
      },
    })
  } finally {
    watch.cancel()
  }
}
