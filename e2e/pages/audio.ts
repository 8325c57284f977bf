import { createPinia } from 'pinia'
import * as api from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { hostWith } from '@/testing/hostWith'

/* The app's sound without its screens. */

/** The output of the last third of a second, tapped on its way to the loudspeaker. */
let tap: AnalyserNode | undefined
const connect = AudioNode.prototype.connect as (this: AudioNode, to: AudioNode) => AudioNode
Object.assign(AudioNode.prototype, {
  connect(this: AudioNode, to: AudioNode) {
    if (to instanceof AudioDestinationNode) {
      tap ??= new AnalyserNode(to.context, { fftSize: 16_384 })
      connect.call(this, tap)
    }
    return connect.call(this, to)
  },
})

/** How loud the page was at most, from 0 to 1. */
function loudness(): number {
  const samples = new Float32Array(16_384)
  tap?.getFloatTimeDomainData(samples)
  return Math.max(...samples.map(Math.abs))
}

const store = useCompetitionStore(createPinia())
hostWith(store)

/** Says built-in words one after another and notes what comes of it. */
function say(...words: string[]) {
  audio.outcome = 'waiting'
  void store.AC.sound(words, 1, false).then((heard) => {
    audio.outcome = heard ? 'heard' : 'not heard'
  })
}

const audio = { store, api, AC: store.AC, loudness, say, outcome: '' }
declare global {
  var app: typeof audio
}
window.app = audio
