import { fetchFile, isRemote } from './files'

/** Starts the app again from its stored state. */
export const reloadPage = () => window.location.reload()

/** The same, unless the page's server does not answer: then nothing would be left of the app. */
export async function renewPage() {
  // No copy that the browser has kept may answer for it.
  if (isRemote(document.URL)) await fetchFile(`?${Date.now()}`)
  reloadPage()
}

/** Shows a web address beside the app, or in its place where the device shows one page alone. */
export function openBeside(address: string) {
  // With "noopener" nobody would learn whether anything has opened.
  const page = window.open(address)
  if (page) page.opener = null
  else window.location.assign(address)
}

/** Shows a web address in the device's own browser: the device bridge knows this target. */
export const openOutside = (address: string) => window.open(address, '_system', 'noopener')
