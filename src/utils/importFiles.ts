import { BlockedFile, fetchFile, inTime, isRemote, once } from './files'

/** The page has begun with what its document names. */
const isInPage = (address: string) =>
  Array.from(document.querySelectorAll<HTMLElement>('script, link')).some((element) => {
    const { src, href } = element as HTMLScriptElement & HTMLLinkElement
    return address === (src ?? href)
  })

function addStyle() {
  const link = document.createElement('link')
  link.rel = 'stylesheet'
  return document.head.appendChild(link)
}

const provide = once(async (address) => {
  if (isInPage(address)) return
  // Styles overrule each other in their order, whichever comes first.
  const link = address.endsWith('.css') ? addStyle() : undefined
  try {
    if (isRemote(address)) await fetchFile(address)
    if (!link) return
    const shown = new Promise((resolve, reject) => {
      link.onload = resolve
      link.onerror = () => reject(new BlockedFile(`${address} is no style`))
    })
    link.href = address
    await inTime(shown)
  } catch (error) {
    link?.remove()
    throw error
  }
})

/**
 * Every `import()` of the built app comes here, with all files that its module needs. The browser gets
 * to see them only once they are there: a module whose request hangs blocks its file, for every later
 * request, until the page is loaded anew.
 */
async function importFiles<Module>(
  load: () => Promise<Module>,
  names: readonly string[] = [],
  importer?: string,
): Promise<Module> {
  await Promise.all(names.map((name) => provide(new URL(name, importer).href)))
  return inTime(load()).catch((cause: unknown) => {
    throw new BlockedFile(String(cause), { cause })
  })
}

export { importFiles as __vitePreload }
