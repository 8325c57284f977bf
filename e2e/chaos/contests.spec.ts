import { playSeeds } from './playSeeds'
import { playContests } from './run'

/**
 * Among them: a busy server, refused answers, lost replies, a full storage, broken rows, missing
 * recordings, a tablet that nobody has touched, halves of a pair, an event cut short, a child ordered to
 * the tablet.
 */
const SEEDS = '5,7,8,34,56'

playSeeds('no answer is lost or changed while things break', SEEDS, playContests)
