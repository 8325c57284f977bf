/** Milliseconds until the app is asked for again. */
const PAUSE = 2000

/** Small, so that the app itself is a file that is asked for again when it does not come. */
function open() {
  import('./main').catch((error: unknown) => {
    console.error('The app has not opened:', String(error))
    setTimeout(open, PAUSE)
  })
}

open()
