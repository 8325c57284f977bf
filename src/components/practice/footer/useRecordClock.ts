import { computed, ref } from 'vue'
import type { Paper } from '../paper'
import { useTicks } from './useTicks'

/** Whole minutes and seconds: 65 gives 1'5". */
const timeFilter = (seconds: number) => `${Math.trunc(seconds / 60)}'${Math.trunc(seconds % 60)}"`

/** The clock of one exercise: the time left of a limit, else the time taken. */
export function useRecordClock(paper: Paper, onTimeUp: () => void) {
  const recordTimeCount = ref(paper.startTime)

  const { start, stop } = useTicks((seconds) => {
    if (paper.limit !== 0) {
      recordTimeCount.value += Math.min(seconds, paper.limit ?? seconds)
      paper.keepTime(recordTimeCount.value)
    }
    if (paper.limit !== 0) return
    stop()
    onTimeUp()
  })

  const time = computed(() => {
    if (paper.limit === undefined) return timeFilter(recordTimeCount.value)
    return paper.limit > 0 ? timeFilter(paper.limit) : '0'
  })

  return { recordTimeCount, time, createRecordTimer: start, clearRecordTimer: stop }
}
