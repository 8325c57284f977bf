/*
 * Joins a classroom user to a persistence under this app's own key, and keeps the user's saved
 * fields out of what the store returns.
 */
import { defineStore } from 'pinia'
import * as api from '@/api/testpaper'
import { useClassroomUser } from '../base/classroomUser'
import { createPersistence } from '../base/persistence'

export const storageKey = 'korvani-chuti'

/** Everything that the question-setting app keeps between its screens. */
export const useTestpaperStore = defineStore('testpaper', () => {
  const persistence = createPersistence(storageKey)
  const { savedFields, ...user } = useClassroomUser(persistence, { api })
  persistence.persist(savedFields)
  return user
})
