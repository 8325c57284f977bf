import { onScopeDispose, ref, shallowRef, watchSyncEffect } from 'vue'
import { useTicks } from '@/components/practice/footer/useTicks'
import { useStudentStore } from '@/store/student'
import { countHiddenTime } from '@/utils/hiddenTime'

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

/** The time some seconds later. */
function laterTime(time: ClockTime, passed: number): ClockTime {
  if (time.mode === 'timekeep') return { ...time, seconds: time.seconds + passed }
  const seconds = time.seconds - passed
  return { ...time, seconds: Math.max(seconds, 0), isOver: seconds < 0 }
}

const isPastEnd = ({ minutes, seconds }: ClockTime) => seconds >= minutes * 60

/**
 * A clock that ticks aloud. A pause skips ticks. Nobody touches the tablet meanwhile, so its screen
 * goes dark: the seconds until somebody looks again count too.
 */
export function useClock() {
  const { AC } = useStudentStore()
  const time = shallowRef(firstTime('timekeep', 0))
  const isStop = ref(true)
  const timer = useTicks(tick)

  function tick(passed = 1) {
    if (isStop.value) return
    void AC.sound('chaaa')
    const before = time.value
    time.value = laterTime(before, passed)
    const hasEnded = !isPastEnd(before) && isPastEnd(time.value)
    if (before.mode === 'timekeep' && hasEnded) void AC.sound('timekeepend')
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

  watchSyncEffect((onCleanup) => {
    if (!isStop.value) onCleanup(countHiddenTime())
  })
  onScopeDispose(() => {
    stop()
    AC.stopSound()
  })

  return { time, isStop, start, stop, nPlayPause }
}
