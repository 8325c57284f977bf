import { defineStore } from 'pinia'
import { ref } from 'vue'
import * as api from '@/api/student'
import { createPersistence } from '../base/persistence'
import { useSchool } from '../base/school'
import { useSaves } from './saves'

export const storageKey = 'korvani-student'

/** Everything that the student app keeps between its screens. */
export const useStudentStore = defineStore('student', () => {
  const persistence = createPersistence(storageKey)
  const { savedFields, ...school } = useSchool(persistence, { api, tokenField: 'Student-Token' })
  /** Best times of the picture-matching game in milliseconds, by number of digits; 0 without one. */
  const yxllkTime = ref({ '1': 0, '2': 0, '3': 0, '4': 0 })

  const isPlaying = ref(false)

  const { waitingSaves, ...saves } = useSaves(persistence, school)

  persistence.persist({ ...savedFields, yxllkTime, waitingSaves })
  persistence.share({ waitingSaves })

  return {
    ...school,
    ...saves,
    isPlaying,
    NOTE_PLAY(isNow: boolean) {
      isPlaying.value = isNow
    },
    yxllkTime,
    SET_YXLLK_TIME: persistence.mutation(
      ({ key, value }: { key: keyof typeof yxllkTime.value; value: number }) => {
        yxllkTime.value = { ...yxllkTime.value, [key]: value }
      },
    ),
  }
})
