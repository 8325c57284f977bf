/*
 * Joins sign-in, best times and waiting saves into one store over a single persistence.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import * as api from '@/api/student'
import { createPersistence } from '../base/persistence'
import { useSchool } from '../base/school'
import { useBestTimes } from './bestTimes'
import { useSaves } from './saves'

export const storageKey = 'korvani-student'

/** Everything that the student app keeps between its screens. */
export const useStudentStore = defineStore('student', () => {
  const persistence = createPersistence(storageKey)
  const { savedFields, ...school } = useSchool(persistence, { api, tokenField: 'Student-Token' })
  const isPlaying = ref(false)
  // Needs `school` first, because times are filed under its `user`.
  const { savedTimes, ...times } = useBestTimes(persistence, school)
  const { waitingSaves, ...saves } = useSaves(persistence, school)

  // `isPlaying` is left out, so each start begins with false.
  persistence.persist({ ...savedFields, ...savedTimes, waitingSaves })
  persistence.share({ waitingSaves })

  return {
    ...school,
    ...times,
    ...saves,
    isPlaying,
    NOTE_PLAY(isNow: boolean) {
      isPlaying.value = isNow
    },
  }
})
