import { toRaw, watch } from 'vue'
import { loadModes } from '@/components/practice/modes'
import { useCompetitionStore } from '@/store/competition'
import { paperKey } from '@/store/competition/paper'
import { questionCovert } from '@/questions/converters/questionCovert'

/**
 * Fetches the practice modes of the next paper while the player waits for it. When it starts, the
 * whole hall would ask for them at once, and the network may be gone.
 */
export function useModesAhead() {
  const store = useCompetitionStore()

  function currentRows() {
    const { competitionStatus: record } = store
    return toRaw(record.questions[paperKey(record)])
  }

  watch(
    currentRows,
    async (rows = []) => {
      try {
        await loadModes(questionCovert(rows).array)
      } catch (error) {
        console.error('The practice modes are left to the start of the paper:', String(error))
      }
    },
    { immediate: true },
  )
}
