import type { BrowserContext } from '@playwright/test'

/** Notes what never happens on a page: errors that nobody caught, breaches of its content policy. */
async function notePageFaults(context: BrowserContext): Promise<string[]> {
  const faults: string[] = []
  context.on('weberror', (event) => faults.push(String(event.error())))
  await context.exposeBinding('noteBreach', (_source, breach: string) => void faults.push(breach))
  await context.addInitScript(() =>
    document.addEventListener('securitypolicyviolation', (event) => {
      const { noteBreach } = window as unknown as { noteBreach(breach: string): void }
      const { effectiveDirective, blockedURI, sourceFile, lineNumber, sample } = event
      noteBreach(`${effectiveDirective}: ${blockedURI} (${sourceFile}:${lineNumber}) ${sample}`)
    }),
  )
  return faults
}

/** The context of every test's pages: a page with a fault fails its test. */
export async function faultlessContext(
  { context }: { context: BrowserContext },
  use: (context: BrowserContext) => Promise<void>,
) {
  const faults = await notePageFaults(context)
  await use(context)
  // A call may still be on its way when a test ends.
  const routed = [context, ...context.pages()]
  await Promise.all(routed.map((one) => one.unrouteAll({ behavior: 'ignoreErrors' })))
  if (faults.length > 0) throw new Error(`Faults of a page:\n${faults.join('\n')}`)
}
