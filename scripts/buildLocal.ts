// Builds every front end for the local services, each into its folder of `dist/`.
import { build } from 'vite'
import { frontEnds } from './frontEnds'

for (const name of frontEnds) {
  process.env.APP_MODE = name
  await build({ mode: 'sandbox' })
}
