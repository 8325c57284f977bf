import { check } from './check'

// Only the making needs espeak-ng.
if (!process.argv.includes('--check')) (await import('./render')).render()
check()
