import { getCurrentScope, ref, type Ref } from 'vue'
import { endable, useTimeline, type Timeline } from './useTimeline'

/** What a phase works with. All of it stops when the phase is left. */
export interface Phase extends Timeline {
  /** The question is on screen. Its time counts from the first call. */
  markStart(): void
}

/** The work of a phase. It gives the phase that follows; without one, an answer goes on. */
export type PhaseWork<Name extends string> = (phase: Phase) => Promise<Name | void> | Name | void

/** One phase at a time: entering it starts its work, and ends that of the one before. */
export function usePhases<Name extends string>(
  phases: Record<Name, PhaseWork<Name>>,
  markStart: (moment: number) => void,
) {
  const scope = getCurrentScope()
  const phase = ref() as Ref<Name | undefined>
  let current: Phase | undefined
  let leave = () => {}

  function enter(name: Name, since?: number) {
    leave()
    const entered = scope?.run(() => endable(() => useTimeline(since)))
    if (!entered) return
    const [timeline, end] = entered
    leave = end
    const work: Phase = { ...timeline, markStart: () => markStart(timeline.start()) }
    current = work
    phase.value = name
    void Promise.resolve(phases[name](work)).then((following) => {
      if (following && current === work) enter(following, timeline.start())
    })
  }

  /** The current phase, for what takes up its work again. */
  function during() {
    current?.restart()
    return current
  }

  return { phase, enter, during }
}
