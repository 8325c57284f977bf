import { computed, ref, shallowRef } from 'vue'
import type { CallOptions } from '@/api/accountCalls'
import type { ActionOrderItem } from '@/api/schoolTypes'
import { getActionLists } from '@/api/teacher'
import { useTeacherStore } from '@/store/teacher'
import { tellFailure } from '@/utils/tellFailure'
import { orderAt, positionOf } from './orderPosition'

/** The order in which the formula drills teach: the server's list, and the teacher's choice. */
export function useTeachingOrder() {
  const store = useTeacherStore()
  /** The names, twice in a row. */
  const formulasOrderList = shallowRef<string[]>([])
  const picked = ref(0)

  const orderIndex = computed(() => {
    const { formulaType, userInfo } = store
    const action_order = userInfo.userInfo?.action_order
    return picked.value || positionOf({ formulaType, action_order })
  })

  async function getFormulas(call?: CallOptions) {
    const { data } = await getActionLists(call)
    // The place tells which order it is: a broken record keeps its own.
    const names = data.list.map((order?: Partial<ActionOrderItem> | null) => order?.name ?? '')
    return () => {
      formulasOrderList.value = [...names, ...names]
    }
  }

  async function pickOrder(position: number) {
    const { formulaType, action_order } = orderAt(position)
    picked.value = position
    store.SET_FORMULA_TYPE(formulaType)
    try {
      await Promise.all([
        store.updateUserInfo({ key: 'action', value: formulasOrderList.value[position - 1] }),
        store.updateUserInfo({ key: 'action_order', value: action_order }),
      ])
    } catch (error) {
      tellFailure(error)
    }
  }

  return { formulasOrderList, orderIndex, getFormulas, pickOrder }
}
