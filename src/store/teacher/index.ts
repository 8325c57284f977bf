/*
 * Builds the teacher app's store from a sign-in, form drafts and a capped list of homework rows,
 * which all work on one persistence. The fields to be kept are split off from what screens get and
 * handed to that persistence once all parts exist.
 */
import { defineStore } from 'pinia'
import { ref, shallowRef } from 'vue'
import * as api from '@/api/teacher'
import { createPersistence } from '../base/persistence'
import { useSchool } from '../base/school'
import { useDrafts } from './drafts'

export const storageKey = 'korvani-teacher'

const MOST_HOMEWORKS = 100

/** Everything that the teacher app keeps between its screens. */
export const useTeacherStore = defineStore('teacher', () => {
  const persistence = createPersistence(storageKey)
  const { mutation, setter } = persistence
  const { savedFields, ...school } = useSchool(persistence, { api, tokenField: 'Teacher-Token' })
  const hasNetwork = ref(true)
  /** Parts of homework, newest first. */
  const recordHomeworks = shallowRef<unknown[]>([])
  const { drafts, ...forms } = useDrafts(persistence, school)

  // `hasNetwork` is left out, so each start assumes a network until told otherwise.
  persistence.persist({ ...savedFields, recordHomeworks, drafts })
  persistence.share({ drafts })

  return {
    ...school,
    hasNetwork,
    recordHomeworks,
    ...forms,
    SET_HASNETWORK: setter(hasNetwork),
    APPEND_RECORDHOMEWORKS: mutation((rows: readonly unknown[]) => {
      // The cut falls on the oldest: 3 new rows before 99 kept ones make 102, and the last 2 go.
      recordHomeworks.value = [...rows, ...recordHomeworks.value].slice(0, MOST_HOMEWORKS)
    }),
    DEL_ONE_RECORDHOMEWORK: mutation((index: number) => {
      recordHomeworks.value = recordHomeworks.value.filter((_, place) => place !== index)
    }),
  }
})
