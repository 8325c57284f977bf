import { ownSettings } from '../scripts/frontEnds'
import { createSchool, type Group } from './school/school'
import { startSandbox } from './service'
import { CLIENT_MODE, setting } from './settings'
import { accounts, createWorld } from './world'

const FIRST_PORT = Number(process.env.PORT) || 8090
/** Between the apps' ports: room for one that is taken, and for the tests' second contest server. */
const PORT_STEP = 10

const world = createWorld({ isLive: true })
const client = process.argv.includes('--built') ? 'built' : 'source'

const accountsOf = ({ accounts }: Group) =>
  accounts.map(({ account, password, name }) => ({ loginName: account, password, shows: name }))

/** Of the many accounts, those whose world is worth a look. */
const school = createSchool()

/** Every front end that has screens, with those who can sign in. */
const apps = [
  { frontEnd: 'competition', accounts },
  { frontEnd: 'student', accounts: accountsOf(school.students) },
  { frontEnd: 'teacher', accounts: accountsOf(school.teachers) },
]

async function startAt(port: number, frontEnd: string): ReturnType<typeof startSandbox> {
  try {
    return await startSandbox({ port, client, frontEnd, world })
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    return startAt(port + 1, frontEnd)
  }
}

const row = (...[loginName, password, shows]: string[]) =>
  `  ${loginName.padEnd(13)}${password.padEnd(10)}${shows}`

for (const [index, { frontEnd, accounts }] of apps.entries()) {
  const { url } = await startAt(FIRST_PORT + index * PORT_STEP, frontEnd)
  // The others are prepared when they are first opened.
  if (index === 0) await fetch(url)
  const title = ownSettings(frontEnd, CLIENT_MODE).APP_TITLE ?? setting('APP_TITLE')

  console.info(`
${title} runs at ${url}

${row('account', 'password', 'shows')}
${accounts.map(({ loginName, password, shows }) => row(loginName, password, shows)).join('\n')}`)
}
console.info('\nCtrl-C ends it.\n')
