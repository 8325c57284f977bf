import { onScopeDispose, ref, shallowRef } from 'vue'
import { useTicks } from '@/components/practice/footer/useTicks'
import { useStudentStore } from '@/store/student'

/** Counting up without an end, or down to 0. */
export type ClockMode = 'timekeep' | 'timeLimit'

export interface ClockTime {
  mode: ClockMode
  minutes: number
  /** On show. */
  seconds: number
  /** A countdown has a last tick after it has come to 0. */
  isOver?: boolean
}

const firstTime = (mode: ClockMode, minutes: number): ClockTime => ({
  mode,
  minutes,
  seconds: mode === 'timeLimit' ? minutes * 60 : 0,
})

/** The time one tick later. */
function nextTime(time: ClockTime): ClockTime {
  if (time.mode === 'timekeep') return { ...time, seconds: time.seconds + 1 }
  return time.seconds > 0 ? { ...time, seconds: time.seconds - 1 } : { ...time, isOver: true }
}

const isTimekeepEnd = ({ mode, minutes, seconds }: ClockTime) =>
  mode === 'timekeep' && seconds === minutes * 60

/** A clock that ticks aloud. A pause skips ticks. */
export function useClock() {
  const { AC } = useStudentStore()
  const time = shallowRef(firstTime('timekeep', 0))
  const isStop = ref(true)
  const timer = useTicks(tick)

  function tick() {
    if (isStop.value) return
    void AC.sound('chaaa')
    time.value = nextTime(time.value)
    if (isTimekeepEnd(time.value)) void AC.sound('timekeepend')
    if (time.value.isOver) stop()
  }

  function start(mode: ClockMode, minutes: number) {
    time.value = firstTime(mode, minutes)
    isStop.value = false
    timer.start()
    tick()
  }

  function stop() {
    timer.stop()
    isStop.value = true
  }

  function nPlayPause() {
    if (!time.value.isOver) isStop.value = !isStop.value
  }

  onScopeDispose(() => {
    stop()
    AC.stopSound()
  })

  return { time, isStop, start, stop, nPlayPause }
}
