import { clock, hiddenSince, watchSight } from '../hiddenTime'
import type { Player, Turn } from './audioCtrl'
import { getOutput, openOutput } from './output'
import { decode } from './recording'

/** Seconds after which a sound that should have ended is given up: the output has failed. */
const PATIENCE = 2

/** Seconds in which a sound that is cut off fades, so that it does not click. */
const FADE = 0.01

/** Seconds by which a sound may be behind without being taken up anew, which can be heard. */
const TOLERANCE = 0.1

/** One playing, from a start or a pause to the next pause or the end. */
interface Run {
  volume?: AudioParam
  /** Seconds of the sound that have been played. */
  position?(): number
  cut?(): void
  forget?(): void
}

/**
 * The player of one sound, made of one or more files: data URLs or addresses. They are decoded each
 * time. That takes milliseconds, while hundreds of decoded recordings would fill a tablet.
 */
export function createPlayer(...files: string[]): Player {
  let run: Run | undefined
  let ends: ((heard: boolean) => void)[] = []
  let volume = 1
  let rate = 1
  /** Seconds of the sound that have been played, and whether they were heard. */
  let position = 0
  let heard = true
  let isBroken = false
  let turn: Turn | undefined
  /** Seconds of the whole sound, once it has been decoded. */
  let duration = 0

  function pause() {
    run?.forget?.()
    run?.cut?.()
    run = undefined
  }

  function rewind() {
    pause()
    position = 0
    heard = volume > 0
  }

  function end(wasHeard: boolean) {
    if (turn) turn.due += duration * 1000
    turn = undefined
    rewind()
    const waiting = ends
    ends = []
    for (const call of waiting) call(wasHeard)
  }

  /** Where the sound would be, had the page been seen since it was due. */
  const place = () => (turn && hiddenSince(turn.due) > 0 ? (clock() - turn.due) / 1000 : position)

  /** Takes its turn, and follows it from now on. */
  function follow(current: Run) {
    if (!turn) return
    position = place()
    turn.due = clock() - position * 1000
    turn.onStart?.()
    current.forget = watchSight((isHidden) => {
      if (isHidden || place() - (current.position?.() ?? 0) < TOLERANCE) return
      pause()
      void play()
    })
  }

  function begin(current: Run, output: AudioContext, buffer: AudioBuffer) {
    const { loop } = player
    const sound = new AudioBufferSourceNode(output, { buffer, loop })
    const gain = new GainNode(output, { gain: volume })
    sound.connect(gain).connect(output.destination)
    const began = output.currentTime - position
    sound.start(0, position)
    sound.onended = () => end(heard)
    const rest = buffer.duration - position
    const watch = loop ? undefined : setTimeout(() => end(false), (rest + PATIENCE) * 1000)

    current.volume = gain.gain
    current.position = () => (output.currentTime - began) % buffer.duration
    current.cut = () => {
      clearTimeout(watch)
      sound.onended = null
      position = current.position?.() ?? 0
      gain.gain.setTargetAtTime(0, output.currentTime, FADE / 3)
      sound.stop(output.currentTime + FADE)
    }
  }

  /** What cannot be heard takes its time: a number beside it must not go sooner. */
  function passOver(current: Run, buffer: AudioBuffer) {
    console.error('The page needs a touch before it can be heard')
    const timer = setTimeout(() => end(false), (buffer.duration - position) * 1000)
    current.cut = () => clearTimeout(timer)
  }

  async function play() {
    if (run) return
    const current: Run = {}
    run = current
    try {
      const output = getOutput()
      const opening = openOutput()
      const buffer = await decode(files, rate, output)
      if (run !== current) return
      duration = buffer.duration
      if (place() >= duration) return end(heard)
      const isOpen = await opening
      if (run !== current) return
      follow(current)
      if (isOpen) begin(current, output, buffer)
      else passOver(current, buffer)
    } catch (error) {
      console.error('A sound cannot be played:', String(error))
      isBroken = true
      if (run === current) end(false)
    }
  }

  const player: Player = {
    files,
    loop: false,
    play,
    pause,
    get isPlaying() {
      return run !== undefined
    },
    get isBroken() {
      return isBroken
    },
    get volume() {
      return volume
    },
    set volume(value) {
      volume = value
      if (run?.volume) run.volume.value = value
      if (value === 0) heard = false
    },
    start(newRate = 1, newTurn) {
      rewind()
      rate = newRate
      turn = newTurn
      return play()
    },
    stop() {
      rewind()
      ends = []
    },
    onceEnded(call) {
      ends.push(call)
    },
  }
  return player
}
