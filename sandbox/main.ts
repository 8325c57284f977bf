import { startSandbox } from './service'
import { setting } from './settings'
import { accounts, createWorld } from './world'

const FIRST_PORT = Number(process.env.PORT) || 8090
const world = createWorld({ isLive: true })
const client = process.argv.includes('--built') ? 'built' : 'source'

async function startAt(port: number): ReturnType<typeof startSandbox> {
  try {
    return await startSandbox({ port, client, world })
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    return startAt(port + 1)
  }
}

const { url } = await startAt(FIRST_PORT)

const row = (...[loginName, password, shows]: string[]) =>
  `  ${loginName.padEnd(13)}${password.padEnd(10)}${shows}`

console.info(`
${setting('APP_TITLE')} runs at ${url}

${row('account', 'password', 'shows')}
${accounts.map((account) => row(account.loginName, account.password, account.shows)).join('\n')}

Ctrl-C ends it.
`)
