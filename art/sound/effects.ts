/*
 * Describes each sound effect as data: a file, a material, a level and a tune, some with spoken
 * words after it. The notes have the form that tune() in bars.ts takes, so times are in seconds
 * from the start of the effect and notes may overlap.
 */
import type { Note } from './bars'

export interface Effect {
  /**
   * Both .mp3 and .wav occur, and no path may be used twice, or one effect would replace the
   * other.
   */
  file: string
  /**
   * Has to be a key of bars in bars.ts, which sets the overtones: wood loses them quickly, metal
   * keeps them longer.
   */
  material: 'wood' | 'metal'
  /** Decibels below the voice. */
  below: number
  /**
   * Start, note, ring and strength, which is 1 when left out. A note is one letter and one digit,
   * so there are no sharps: C5 lies 3 semitones above A4, at about 523 Hz. At the end of its ring
   * the lowest tone has fallen to about a thousandth.
   */
  notes: Note[]
  words?: { at: number; pinyin: string }
}

/**
 * An effect lasts until its last note has rung out: the count-down ends at 2 + 0.6 = 2.6 seconds,
 * within its three. Notes with the same start form a chord, as the three at 0.78 in win.wav do.
 * Where a run is made with map, the index sets the time: the eight notes of wing.wav start at 0 to
 * 0.35, and the roll in burii.mp3 puts six at 0 to 0.3, so that A5 at 0.36 falls on the next step.
 */
export const effects: Effect[] = [
  {
    // Heard before a contest to set the volume, so it speaks as loud as the questions will.
    file: 'src/scenes/sound/test.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'C5', 0.7],
      [0.28, 'E5', 0.7],
      [0.56, 'G5', 0.7],
      [0.84, 'C6', 1],
    ],
    words: { at: 1.7, pinyin: 'qing3 tiao2zheng3 yin1liang4' },
  },
  {
    file: 'src/scenes/sound/jishijieshu.mp3',
    material: 'metal',
    below: 4,
    notes: [
      [0, 'G5', 0.9],
      [0.35, 'G5', 0.9],
      [0.7, 'G5', 1.2],
    ],
    words: { at: 1.6, pinyin: 'ji4shi2 jie2shu4' },
  },
  {
    // The count-down shows 3, 2 and 1 for a second each. At 3 the first question speaks, and this
    // must long have ended.
    file: 'src/scenes/sound/dududoo.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'C5', 0.5],
      [1, 'C5', 0.5],
      [2, 'G5', 0.6],
    ],
  },
  { file: 'src/scenes/sound/du.mp3', material: 'wood', below: 4, notes: [[0, 'G5', 0.45]] },
  { file: 'src/scenes/gamesound/chaaa.mp3', material: 'wood', below: 12, notes: [[0, 'A5', 0.09]] },
  {
    file: 'src/scenes/gamesound/button.mp3',
    material: 'wood',
    below: 10,
    notes: [[0, 'D5', 0.12]],
  },
  {
    file: 'src/scenes/gamesound/yes.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'E5', 0.4],
      [0.12, 'A5', 0.6],
    ],
  },
  {
    file: 'src/scenes/gamesound/no.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'A4', 0.35],
      [0.16, 'F4', 0.5],
    ],
  },
  {
    file: 'src/scenes/gamesound/win.wav',
    material: 'wood',
    below: 3,
    notes: [
      [0, 'C5', 0.5],
      [0.13, 'E5', 0.5],
      [0.26, 'G5', 0.5],
      [0.39, 'C6', 0.7],
      [0.65, 'G5', 0.5, 0.7],
      [0.78, 'C6', 0.8],
      [0.78, 'E5', 0.8, 0.7],
      [0.78, 'G5', 0.8, 0.7],
    ],
  },
  {
    // Kind: the next try may go better.
    file: 'src/scenes/gamesound/fail.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'G5', 0.5],
      [0.22, 'E5', 0.5],
      [0.44, 'C5', 0.9],
    ],
  },
  {
    file: 'src/scenes/gamesound/fail2.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'E5', 0.4],
      [0.2, 'C5', 0.7],
    ],
  },
  {
    file: 'src/scenes/gamesound/fail3.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'D5', 0.3],
      [0.15, 'D5', 0.3],
      [0.4, 'A4', 0.7],
    ],
  },
  {
    file: 'src/scenes/gamesound/fail4.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'A5', 0.3],
      [0.12, 'G5', 0.3],
      [0.24, 'E5', 0.3],
      [0.36, 'D5', 0.3],
      [0.48, 'A4', 0.8],
    ],
  },
  {
    file: 'src/scenes/gamesound/gong.mp3',
    material: 'metal',
    below: 6,
    notes: [
      [0, 'G4', 1.1],
      [0, 'D5', 0.8, 0.4],
    ],
  },
  {
    // A pair of wings: up and away.
    file: 'src/scenes/gamesound/wing.wav',
    material: 'wood',
    below: 6,
    notes: ['G4', 'A4', 'C5', 'D5', 'E5', 'G5', 'A5', 'C6'].map((note, i) => [i * 0.05, note, 0.3]),
  },
  {
    // Two hops on a drum.
    file: 'src/scenes/gamesound/wudong.mp3',
    material: 'wood',
    below: 4,
    notes: [
      [0, 'F4', 0.25],
      [0.18, 'C5', 0.45],
    ],
  },
  {
    // A roll that ends high.
    file: 'src/scenes/gamesound/burii.mp3',
    material: 'wood',
    below: 6,
    notes: [
      ...['C5', 'E5', 'C5', 'E5', 'C5', 'E5'].map((note, i): Note => [i * 0.06, note, 0.2, 0.7]),
      [0.36, 'A5', 0.5],
    ],
  },
]
