import { faded, mixed, rate, type Samples } from './samples'

/** A bar rings in several tones: how high above the lowest, how strong, how long beside it. */
type Bar = [height: number, strength: number, length: number][]

/** Every effect is a tune on bars struck with a soft mallet; wood for the game, metal for the bell. */
const bars = {
  wood: [
    [1, 1, 1],
    [3.93, 0.22, 0.35],
    [9.2, 0.05, 0.15],
  ],
  metal: [
    [1, 1, 1],
    [1.004, 0.5, 1],
    [2.76, 0.3, 0.6],
    [5.4, 0.1, 0.3],
  ],
} satisfies Record<string, Bar>

const semitones = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 }

/** "A4" is 440 Hz. */
function frequency(note: string): number {
  const steps = semitones[note[0] as keyof typeof semitones] + 12 * Number(note[1])
  return 440 * 2 ** ((steps - 57) / 12)
}

export type Note = [at: number, note: string, ring: number, strength?: number]

function strike(bar: Bar, note: string, ring: number, strength: number): Samples {
  const sound = Float32Array.from({ length: ring * rate }, (_, n) => {
    const time = n / rate
    return bar.reduce((sum, [height, share, length]) => {
      const turns = frequency(note) * height * time
      const fallen = Math.exp((-6.9 * time) / (ring * length))
      return sum + strength * share * fallen * Math.sin(2 * Math.PI * turns)
    }, 0)
  })
  return faded(sound, 0.004, ring / 4)
}

export const tune = (material: keyof typeof bars, notes: Note[]): Samples =>
  mixed(
    notes.map(([at, note, ring, strength = 1]) => ({
      at,
      sound: strike(bars[material], note, ring, strength),
    })),
  )
