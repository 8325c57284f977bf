/*
 * Builds the classroom store from the shared user and abacus parts, and adds the zoom, two drill
 * times and the loading of backgrounds. All parts get the same persistence object, whose wrappers
 * make the store's mutations.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import * as api from '@/api/classroom'
import { setMainColours } from '@/utils/mainColours'
import { reworded } from '@/utils/serverFailure'
import { useAbacusSettings } from '../base/abacusSettings'
import { useClassroomUser } from '../base/classroomUser'
import { createPersistence } from '../base/persistence'

export const storageKey = 'korvani-ketang'

/** Everything that the classroom app keeps between its screens. */
export const useClassroomStore = defineStore('classroom', () => {
  const persistence = createPersistence(storageKey)
  const { mutation, setter } = persistence
  // The saved fields are split off here, so that they go to persist and are not spread into the
  // store.
  const { savedFields, ...user } = useClassroomUser(persistence, { api, tokenField: 'token' })
  /** The main container is enlarged. */
  const isMainZoom = ref(false)
  /** History times of the drills 打百子 and 定数加减. */
  const dbzTime = ref(0)
  const dsjjTime = ref(0)

  // The zoom is not in this list, so a reload starts with the normal size.
  persistence.persist({ ...savedFields, dbzTime, dsjjTime })

  const SET_BACK_LISTS = setter(user.backLists)

  return {
    ...user,
    ...useAbacusSettings(persistence),
    isMainZoom,
    dbzTime,
    dsjjTime,
    SET_BACK_LISTS,
    SET_DBZ_TIME: setter(dbzTime),
    SET_DSJJ_TIME: setter(dsjjTime),
    SET_IS_MAIN_ZOOM: mutation((isZoomed: boolean) => {
      setMainColours(isZoomed)
      document.body.style.overflow = isZoomed ? 'hidden' : 'unset'
      isMainZoom.value = isZoomed
    }),

    /** Loads the background music and pictures. */
    async getLists() {
      try {
        const { data } = await api.getLists()
        SET_BACK_LISTS(data?.lists ?? [])
        return true
      } catch (error) {
        // Lists from an earlier load are not kept after a failure, and the caller still gets the
        // error.
        SET_BACK_LISTS([])
        throw reworded(error, '获取背景(音乐和图)失败')
      }
    },
  }
})
