import '@/polyfills'
import { findNewestState } from '@/store/base/savedState'

// From here on the state goes to the disk too, as in the app.
void findNewestState('korvani-competition').then(() => import('./practice'))
